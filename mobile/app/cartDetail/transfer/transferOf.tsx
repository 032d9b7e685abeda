import { type ComponentType, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ShoppingCartNode } from '../../carts/catalog/cartsCatalog';
import { useCart } from '../../carts/catalog/useCarts';
import { readCart } from '../../carts/readCart';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useOnMount } from '../../components/hooks/useOnMount';
import { useWhen } from '../../components/hooks/useWhen';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { sendChangesNow } from '../../core/data/connection';
import { closeScreen } from '../../core/navigation/closeScreen';
import type { ScreenProps } from '../../core/navigation/routeParams';

/** The screens that transfer a cart to a retailer. */
type TransferScreen =
  | 'TargetWebViewContainer'
  | 'KrogerWebViewContainer'
  | 'WalmartWebViewContainer'
  | 'WalmartNativeContainer'
  | 'MeijerWebViewContainer'
  | 'FoodLionWebViewContainer'
  | 'HEBWebViewContainer'
  | 'AlbertsonsWebViewContainer';

export type TransferProps = ScreenProps<TransferScreen> & { cart: ShoppingCartNode };

/** Without this, an order would lack what the user has just written on the list. */
async function sendListFirst(cartId: string) {
  await sendChangesNow();
  await readCart(cartId);
}

/** Returns a screen that transfers a cart. The component gets the cart as it is now. */
export const transferOf = (Transfer: ComponentType<TransferProps>) =>
  function TransferScreen(screen: ScreenProps<TransferScreen>) {
    const { route } = screen;
    const cartQuery = useCart(route.params.cartId);
    const [isListSent, setIsListSent] = useState(false);
    useOnMount(async () => {
      await sendListFirst(route.params.cartId);
      setIsListSent(true);
    });
    const cart = cartQuery.data?.shoppingCart;
    useWhen(cart === null, () => closeScreen(route));
    if (cart && isListSent) return <Transfer {...screen} cart={cart} />;
    // With a bad connection, people may wait here for a minute, or rather leave.
    return (
      <View style={styles.waiting}>
        <SimpleHeader />
        <WhenKnown query={cartQuery}>{() => <Loading />}</WhenKnown>
      </View>
    );
  };

const styles = StyleSheet.create({ waiting: { backgroundColor: 'white', flex: 1 } });
