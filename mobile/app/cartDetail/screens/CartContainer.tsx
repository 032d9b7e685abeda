import { memo, useDeferredValue, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { ShoppingCartNode } from '../../carts/catalog/cartsCatalog';
import { useCart } from '../../carts/catalog/useCarts';
import { FabOverList, type FabOverListRef } from '../../components/buttons/FabOverList';
import { HeaderButton } from '../../components/buttons/HeaderButtons';
import { SecondTapCatcher } from '../../components/buttons/SecondTapCatcher';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { useWhen } from '../../components/hooks/useWhen';
import { CustomImage } from '../../components/pictures/CustomImage';
import { AfterFirstFrame } from '../../components/waiting/AfterFirstFrame';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { track } from '../../core/analytics/track';
import { ADDING_TO } from '../../core/navigation/addingTo';
import { closeScreen } from '../../core/navigation/closeScreen';
import { NavigationService } from '../../core/navigation/navigationService';
import type { ScreenProps } from '../../core/navigation/routeParams';
import type { RootState } from '../../core/store/state';
import { ToastService } from '../../core/toast/toastService';
import { getShoppingState } from '../../shoppingList/shoppingState';
import { countInCart } from '../cartSections';
import { CartFooter } from '../components/CartFooter';
import { CartLines } from '../components/CartLines';
import { whyGone } from '../useOpenedLine';

const addProducts = ({ id, store }: ShoppingCartNode) =>
  NavigationService.navigate('PlanProductsSearchContainer', {
    addingTo: ADDING_TO.CART,
    store: { cartId: id, storeId: store.id },
    hideTabNav: true,
  });

function KnownCart({ cart }: { cart: ShoppingCartNode }) {
  // Deferred, so that a pressed button reacts before a long cart renders again.
  const drawnCart = useDeferredValue(cart);
  const addButton = useRef<FabOverListRef>(null);
  const add = useLatestCallback(() => addProducts(cart));
  return (
    <>
      <View style={styles.list}>
        <CartLines addButton={addButton} cart={drawnCart} />
        {/* After a removal, a second tap would hit the line that has moved up. */}
        <SecondTapCatcher after={countInCart(drawnCart)} />
        {!cart.checkedOut && (
          <FabOverList accessibilityLabel="Add products" onPress={add} ref={addButton} />
        )}
      </View>
      <CartFooter cart={cart} />
    </>
  );
}

type HeaderProps = {
  /** Without it, the cart can't be changed. */
  cartId?: string;
  storeName?: string;
  storeImageLink?: string | null;
};

const CartHeader = memo(function CartHeader({ cartId, storeName, storeImageLink }: HeaderProps) {
  return (
    <SimpleHeader
      body={
        <CustomImage
          accessibilityLabel={storeName}
          resizeMode="contain"
          source={{ uri: storeImageLink }}
          style={styles.logo}
        />
      }
      bottomBorder
      right={
        !!cartId && (
          <HeaderButton
            icon={require('../../../assets/icons/search.png')}
            label="Search the store"
            onPress={() => NavigationService.navigate('SearchStoreProductsContainer', { cartId })}
            size={25}
          />
        )
      }
    />
  );
});

/** Shows the household's shopping list as products of one store. */
export default function CartContainer({ route }: ScreenProps<'CartContainer'>) {
  const { cartId, storeImageLink } = route.params;
  const cartQuery = useCart(cartId);
  const isBeingBuilt = useSelector(
    (state: RootState) => !!getShoppingState(state).loadingCartIds?.[cartId],
  );
  const cart = cartQuery.data?.shoppingCart;

  const isGone = !!cartQuery.data && !cart;
  useWhen(isGone, () => {
    closeScreen(route);
    ToastService.showToast(whyGone());
  });

  useWhen(!!cart, () =>
    track('VIEW_CART', {
      cart_id: cartId,
      store_id: cart?.store.id,
      store_location_id: cart?.storeLocation?.id,
    }),
  );

  return (
    <View style={styles.screen}>
      <CartHeader
        cartId={cart && !cart.checkedOut ? cart.id : undefined}
        storeImageLink={storeImageLink ?? cart?.store.imageLink}
        storeName={cart?.store.name}
      />
      <AfterFirstFrame>
        <WhenKnown query={cartQuery}>
          {({ shoppingCart }) =>
            shoppingCart && !isBeingBuilt ? <KnownCart cart={shoppingCart} /> : <Loading />
          }
        </WhenKnown>
      </AfterFirstFrame>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  logo: { height: 30, width: 90 },
  list: { flex: 1 },
});
