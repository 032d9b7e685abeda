import { MARK_CART_AS_TRANSFERRED_MUTATION } from '../../carts/catalog/cartChangesCatalog';
import { existingCart } from '../../carts/readCart';
import { useOnMount } from '../../components/hooks/useOnMount';
import { send } from '../../core/data/send';
import { closeScreen } from '../../core/navigation/closeScreen';
import { isScreenOpen } from '../../core/navigation/navigationState';
import { openSheetAbove } from '../../core/sheets';
import { appStore } from '../../core/store/appStore';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { openOutside } from '../../platform/otherApps/openOutside';
import { promptTransferredSlItems } from '../../shoppingList/shoppingActions';
import { ItemsNotTransferredModal } from '../transfer/ItemsNotTransferredModal';
import { noteTransfer } from '../transfer/sendCart';
import { isSignedInAt, signInForTransfer } from '../transfer/storeSignIn';
import { TransferingCart } from '../transfer/TransferingCartModal';
import { type TransferProps, transferOf } from '../transfer/transferOf';
import { linesToSend, walmartLink } from '../transfer/walmartLink';

/** Opens the cart in Walmart's application, or else in the browser. */
function WalmartTransfer(screen: TransferProps) {
  const { route, cart } = screen;
  const { proceedOnStoreConnectError } = route.params;
  const { id: cartId, store } = cart;

  async function openCart() {
    // Signing in takes a while, in which somebody else may have changed the list.
    const current = await existingCart(cartId);
    if (!isScreenOpen(route)) return;
    if (!current) return ToastService.showNetworkErrorToast();
    const { known, unknown } = linesToSend(current);
    if (known.length === 0) {
      return ToastService.showToast('Could not transfer cart. Please, try again later.');
    }
    const outcome = await openOutside(walmartLink(current, known));
    if (outcome === 'failed') ToastService.showNetworkErrorToast();
    if (outcome !== 'opened') return;
    noteTransfer(current);
    await send(MARK_CART_AS_TRANSFERRED_MUTATION, { cartId });
    appStore.dispatch(promptTransferredSlItems({ cartId }));
    if (unknown.length > 0) {
      openSheetAbove(<ItemsNotTransferredModal cartItems={unknown} storeName={store.name} />);
    }
  }

  useOnMount(async () => {
    try {
      if (!proceedOnStoreConnectError && !(await isSignedInAt(store.id))) {
        return await signInForTransfer(screen);
      }
      await openCart();
    } catch (error) {
      showFailure(error);
    }
    closeScreen(route);
  });

  return <TransferingCart cart={cart} />;
}

export default transferOf(WalmartTransfer);
