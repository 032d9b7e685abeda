/*
 * Draws the bar with a cart's total, in one of three forms. An empty cart gets no bar; a cart that
 * is checked out, or whose branch takes no online orders, gets a plain count and total; any other
 * cart gets the button that starts `checkOut`. While the cart is changing, a spinner stands in for
 * the total or for the whole button, so that neither an outdated sum nor a transfer is on offer.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useIsCartChanging } from '../../carts/cartItemChanges';
import type { ShoppingCartNode } from '../../carts/catalog/cartsCatalog';
import { KeepToastsAbove } from '../../components/buttons/KeepToastsAbove';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { Loading } from '../../components/waiting/Loading';
import { LINE_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { pluralize } from '../../core/utils/units';
import { countInCart } from '../cartSections';
import { checkOut } from '../transfer/checkOut';

/** Shows the number of products and the total, and the button that transfers the cart. */
export const CartFooter = memo(function CartFooter({ cart }: { cart: ShoppingCartNode }) {
  // Must stay above the early return, because React needs the same hooks in the same order on each
  // render.
  const isChanging = useIsCartChanging(cart.id);
  const products = countInCart(cart);
  if (products === 0) return null;

  const { store, storeLocation, checkedOut } = cart;
  // A missing total counts as 0: null gives "$0.00", and 12.5 gives "$12.50".
  const total = `$${(cart.totalPrice ?? 0).toFixed(2)}`;
  // Needs a known branch that has neither delivery nor pickup. A cart without a branch doesn't
  // count as offline, so it still gets the transfer button.
  const isOffline = !!storeLocation && !storeLocation.hasDelivery && !storeLocation.hasPickup;
  if (checkedOut || isOffline) {
    // The note about online ordering appears only before checkout; a bought cart shows just its
    // count and total, even if its branch is offline.
    return (
      <View style={styles.footer}>
        <KeepToastsAbove />
        <View style={styles.line}>
          <Text style={styles.count}>{pluralize(products, 'product')}</Text>
          {isChanging ? (
            <Loading color={THEME_GREEN} size="small" spinner />
          ) : (
            <Text style={styles.total}>{total}</Text>
          )}
        </View>
        {isOffline && !checkedOut && (
          <Text style={styles.offline}>Online ordering is not available</Text>
        )}
      </View>
    );
  }
  return (
    <View style={styles.footer}>
      <KeepToastsAbove />
      {isChanging ? (
        <View style={styles.changing}>
          <Loading color={THEME_GREEN} size="small" spinner />
        </View>
      ) : (
        <ThemeButton
          onPress={() => checkOut(cart)}
          right={<Text style={styles.tag}>{total}</Text>}
          style={styles.button}
          text={`Transfer items to your ${store.name} account`}
          textStyle={styles.buttonText}
          wide
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  footer: {
    backgroundColor: 'white',
    borderTopColor: LINE_GRAY,
    borderTopWidth: 1,
    paddingHorizontal: 20,
    paddingVertical: 12,
  },
  line: {
    alignItems: 'center',
    flexDirection: 'row',
    justifyContent: 'space-between',
    minHeight: 30,
  },
  count: TEXTS.note,
  total: TEXTS.title,
  offline: { ...TEXTS.note, marginTop: 4 },
  changing: { alignItems: 'center', minHeight: 50, justifyContent: 'center' },
  button: { gap: 10, marginTop: 0, paddingLeft: 18, paddingRight: 8 },
  buttonText: { flex: 1, fontSize: 14 },
  tag: {
    ...TEXTS.link,
    backgroundColor: 'white',
    borderRadius: 16,
    overflow: 'hidden',
    paddingHorizontal: 12,
    paddingVertical: 7,
  },
});
