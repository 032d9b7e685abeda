import FontAwesome from '@expo/vector-icons/FontAwesome';
import { memo, type RefObject, useDeferredValue, useMemo, useRef, useState } from 'react';
import { SectionList, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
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
import { TEXT_SOFT } from '../../core/theme/colors';
import { COLUMN, LINED_ROW } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { useShoppingList } from '../../shoppingList/catalog/useShoppingList';
import { getShoppingState } from '../../shoppingList/shoppingState';
import { type CartRow, type CartSection, countInCart, sectionsOf } from '../cartSections';
import { CartFooter } from '../components/CartFooter';
import { CartItem } from '../components/CartItem';
import { CartMetaHeader, DeliveredCartHeader } from '../components/CartMetaHeader';
import { MissingCartItem } from '../components/MissingCartItem';
import { supportsDelivery } from '../useCartDelivery';
import { useLineActions } from '../useLineActions';
import { whyGone } from '../useOpenedLine';

type SectionHeaderProps = { title: string; isExpanded: boolean; onToggle?: () => void };

/** A heading such as "3 Matched". For sections that can be collapsed, it is a button. */
const SectionHeader = memo(function SectionHeader({
  title,
  isExpanded,
  onToggle,
}: SectionHeaderProps) {
  return (
    <TouchableOpacity
      accessibilityRole={onToggle ? 'button' : 'header'}
      activeOpacity={1}
      aria-expanded={onToggle ? isExpanded : undefined}
      disabled={!onToggle}
      onPress={onToggle}
      style={styles.sectionHeader}
    >
      <Text style={styles.sectionTitle}>{title}</Text>
      {!!onToggle && (
        <FontAwesome
          color={TEXT_SOFT}
          name={isExpanded ? 'chevron-up' : 'chevron-down'}
          size={13}
        />
      )}
    </TouchableOpacity>
  );
});

type LinesProps = { cart: ShoppingCartNode; addButton: RefObject<FabOverListRef | null> };

/** Shows the sections that have rows. The rows of "Removed" are hidden until the user opens it. */
const CartLines = memo(function CartLines({ cart, addButton }: LinesProps) {
  const { data: list } = useShoppingList();
  const { id, store, storeLocation, checkedOut } = cart;
  const slItems = list?.shoppingList?.shoppinglistitemSet.edges;
  const sections = useMemo(() => sectionsOf(cart, slItems), [cart, slItems]);
  const place = useMemo(() => ({ id, store, storeLocation }), [id, store, storeLocation]);
  const [isRemovedOpen, setRemovedOpen] = useState(false);
  const toggleRemoved = useLatestCallback(() => setRemovedOpen(!isRemovedOpen));
  const actions = useLineActions(id);
  const PlaceHeader = supportsDelivery(cart) ? DeliveredCartHeader : CartMetaHeader;

  const renderRow = (row: CartRow) =>
    row.kind === 'missing' ? (
      <MissingCartItem ingredient={row.ingredient} onSearch={actions.searchMissing} />
    ) : (
      <CartItem
        cart={place}
        isFixed={checkedOut}
        line={row.line}
        onExplainSubstitution={actions.explainSubstitution}
        onOpenProduct={actions.openProduct}
        onSwapProduct={actions.swapProduct}
        substitutedProduct={row.kind === 'line' ? row.substitutedProduct : undefined}
      />
    );

  const isFolded = ({ title }: CartSection) => title === 'Removed' && !isRemovedOpen;
  return (
    <SectionList
      contentContainerStyle={styles.lines}
      extraData={isRemovedOpen}
      initialNumToRender={14}
      keyExtractor={row => row.id}
      ListFooterComponent={
        countInCart(cart) === 0 ? (
          <Text style={styles.empty}>This shopping cart is empty</Text>
        ) : undefined
      }
      ListHeaderComponent={
        <PlaceHeader cartId={id} disabled={checkedOut} storeLocation={storeLocation} />
      }
      onScroll={event => addButton.current?.onScroll(event)}
      renderItem={({ item, section }) => (isFolded(section) ? null : renderRow(item))}
      renderSectionHeader={({ section }) => (
        <SectionHeader
          isExpanded={!isFolded(section)}
          onToggle={section.title === 'Removed' ? toggleRemoved : undefined}
          title={`${section.data.length} ${section.title}`}
        />
      )}
      sections={sections.filter(({ data }) => data.length > 0)}
      stickySectionHeadersEnabled
      windowSize={7}
    />
  );
});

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
  // Leaves room to scroll the last row out from under the round button.
  lines: { ...COLUMN, paddingBottom: 90 },
  sectionHeader: {
    ...LINED_ROW,
    backgroundColor: '#F7F8FA',
    justifyContent: 'space-between',
    paddingHorizontal: 20,
    paddingVertical: 10,
  },
  sectionTitle: TEXTS.label,
  empty: { ...TEXTS.note, padding: 40, textAlign: 'center' },
});
