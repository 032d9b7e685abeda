import type { CartType } from 'backend/stores/retailerList';
import type { ShoppingCartNode } from '../../carts/catalog/cartsCatalog';
import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import { appStore } from '../../core/store/appStore';
import { alert } from '../../platform/controls/alert';
import { openOutside } from '../../platform/otherApps/openOutside';
import { settings } from '../../platform/settings/settings';
import { promptTransferredSlItems } from '../../shoppingList/shoppingActions';

/** The screen that transfers a cart to its retailer. Without one, users read that it will come. */
const TRANSFER_SCREENS = {
  TARGET: 'TargetWebViewContainer',
  KROGER: 'KrogerWebViewContainer',
  WALMART: 'WalmartNativeContainer',
  MEIJER: 'MeijerWebViewContainer',
  FOODLION: 'FoodLionWebViewContainer',
  ALBERTSONS: 'AlbertsonsWebViewContainer',
  HEB: null,
} as const satisfies Record<CartType, string | null>;

const isWalmart = ({ cartType }: ShoppingCartNode) => cartType === 'WALMART';

/** Most retailers only take carts from their partners, so not every back end can send them. */
const offerWebsite = (cart: ShoppingCartNode) =>
  alert(
    `${cart.store.name} doesn’t take carts from Larderix`,
    'You can order on its website. Your shopping list shows what you need.',
    [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Open website', onPress: () => openWebsite(cart) },
    ],
  );

function startTransfer(cart: ShoppingCartNode) {
  const { store, storeLocation } = cart;
  track('CHECKOUT_PRESSED', { storeName: store.name, locationName: storeLocation?.name });
  if (store.nativeCheckoutEnabled === false) return offerWebsite(cart);
  const screen = TRANSFER_SCREENS[cart.cartType as CartType];
  if (screen) return NavigationService.navigate(screen, { cartId: cart.id });
  alert(
    'Coming Soon',
    `The shopping cart for ${store.name} is in Beta and will be available soon.`,
    [{ text: 'OK' }],
  );
}

const warnOfMoreThanWanted = (cart: ShoppingCartNode) =>
  alert('', 'Further transfers may increase existing quantities.', [
    { text: 'Cancel', style: 'cancel' },
    { text: 'Proceed with transfer', onPress: () => startTransfer(cart) },
  ]);

async function openWebsite(cart: ShoppingCartNode) {
  const { walmartCartLink } = settings;
  if (isWalmart(cart) && walmartCartLink && (await openOutside(walmartCartLink)) !== 'failed')
    return;
  NavigationService.navigate('WebViewContainer', {
    url: isWalmart(cart) ? `${settings.storeSites.Walmart}/grocery` : (cart.store.url ?? ''),
    // The user may have bought the transferred products on the web site.
    onUnmount: () => appStore.dispatch(promptTransferredSlItems({ cartId: cart.id })),
  });
}

/**
 * Transfers a cart to its retailer. If that has been done before, the user can open the retailer's
 * site instead.
 */
export function checkOut(cart: ShoppingCartNode) {
  if (!cart.transferedToRetailer) return startTransfer(cart);
  const place = isWalmart(cart) ? 'cart' : 'website';
  alert('', `Transfer the cart again or simply go to ${cart.store.name} ${place}?`, [
    {
      text: isWalmart(cart) ? 'Open Walmart' : 'Open website',
      style: 'cancel',
      onPress: () => openWebsite(cart),
    },
    {
      text: 'Transfer',
      onPress: () => (isWalmart(cart) ? warnOfMoreThanWanted(cart) : startTransfer(cart)),
    },
  ]);
}
