/*
 * Lists the branches of a cart's store that match a ZIP code, and moves the cart to the one the
 * user picks. The cart is looked up among all carts by the id in the route, then handed to the
 * list, whose search text drives the branches query. Picking a branch sends the mutation, reads
 * the cart again and then closes the screen. When the move fails, the list comes back for another
 * choice.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { ANSWERS } from 'backend/schema/answers';
import { useState } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { CHANGE_CART_LOCATION_MUTATION } from '../../carts/catalog/cartChangesCatalog';
import type { ShoppingCartEdge } from '../../carts/catalog/cartsCatalog';
import { useCarts } from '../../carts/catalog/useCarts';
import { readCart } from '../../carts/readCart';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { useWhen } from '../../components/hooks/useWhen';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { track } from '../../core/analytics/track';
import { request } from '../../core/data/send';
import { closeScreen } from '../../core/navigation/closeScreen';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { expectSuccess, showFailure } from '../../core/toast/failures';
import { alert } from '../../platform/controls/alert';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import { useBranches } from '../../stores/catalog/useStores';
import { BranchRow } from '../../stores/components/BranchRow';

/** Moves the cart to another branch. Resolves to false when that failed. */
async function moveCart(cartId: string, locationId: string) {
  try {
    const outcome = await request(CHANGE_CART_LOCATION_MUTATION, { cartId, locationId });
    // This refusal is handled before `expectSuccess`, so it gets a dialog that must be dismissed,
    // and the catch below isn't involved.
    if (outcome?.message === ANSWERS.noOnlineOrders) {
      // A toast could be overlooked.
      alert(outcome.message, '', [{ text: 'OK', style: 'cancel' }]);
      return false;
    }
    expectSuccess(outcome);
    // Awaited, so that the caller doesn't close the screen until the cart has been read again. A
    // rejection here also ends in the catch and counts as a failed move.
    await readCart(cartId);
    return true;
  } catch (error) {
    showFailure(error);
    return false;
  }
}

type Screen = ScreenProps<'ChangeCartLocationContainer'>;

/**
 * Mounted once the cart is known, which matters because `useState` takes the first search text
 * from the cart on the first render and ignores later changes to it.
 */
function Locations({ cart, route }: Pick<Screen, 'route'> & { cart: ShoppingCartEdge['node'] }) {
  // The branch may be absent: the search then starts empty and no row is marked as current. A ZIP
  // code such as 97214-1234 starts the search as 97214.
  const { id: cartId, store, storeLocation } = cart;
  // Only the first five digits of a ZIP code are used, because they match more branches.
  const [query, setQuery] = useState(storeLocation?.zipCode?.split('-')[0].trim() ?? '');
  // Stays true after a successful move, because the screen is closing by then. Setting it back
  // would show the list again for a moment.
  const [isMoving, setMoving] = useState(false);
  const locations = useBranches(store.id, query);

  // `moveCart` turns a failed request into false, so no try is needed here and the failure branch
  // can bring the list back.
  const choose = useOneAtATime(async (locationId: string) => {
    setMoving(true);
    if (await moveCart(cartId, locationId)) {
      // `storeLocation` belongs to the render in which the choice was made. So it still names the
      // former branch here, although the cart has just been read again.
      track('CHANGE_STORE_LOCATION', {
        store_id: store.id,
        prev_location_id: storeLocation?.id,
        new_location_id: locationId,
      });
      closeScreen(route);
    } else {
      setMoving(false);
    }
  });

  // Used as the child of `WhenKnown`, which passes the loaded data in. The rows compare their id
  // with the cart's present branch, and the whole list gives way to a spinner during a move, so no
  // second branch can be tapped meanwhile.
  const renderLocations = ({ edges }: NonNullable<typeof locations.data>) => (
    <FlatList
      contentContainerStyle={styles.list}
      data={edges}
      keyboardShouldPersistTaps="handled"
      keyExtractor={({ node }) => node.id}
      ListEmptyComponent={
        <View style={styles.nothing}>
          <FontAwesome color={THEME_GREEN} name="map-marker" size={48} />
          <Text style={styles.nothingText}>
            {`We didn't find any ${store.name} locations near ${query}.\nPlease, try another zip code.`}
          </Text>
        </View>
      }
      onEndReached={locations.readMore}
      onEndReachedThreshold={0.5}
      refreshControl={<RefreshControl onRefresh={locations.refetch} />}
      renderItem={({ item: { node } }) => (
        <BranchRow
          disabled={false}
          isCurrent={node.id === storeLocation?.id}
          isSelected={node.id === storeLocation?.id}
          location={node}
          onSelect={({ id }) => choose(id)}
        />
      )}
    />
  );

  return (
    <>
      <SearchHeader
        autoFocus
        isTitled
        keyboardType="decimal-pad"
        onChangeText={setQuery}
        onResetSearch={() => setQuery('')}
        placeholder="ZIP code"
        returnKeyType="done"
        style={styles.search}
        value={query}
      />
      {isMoving ? <Loading /> : <WhenKnown query={locations}>{renderLocations}</WhenKnown>}
    </>
  );
}

/** Lets the user choose the branch that a cart's products and prices come from. */
export default function ChangeCartLocationContainer({ route }: Screen) {
  const cartsQuery = useCarts();
  const cart = cartsQuery.data?.shoppingCarts.edges.find(
    ({ node }) => node.id === route.params.cartId,
  );
  // `cart` is undefined both while the carts are being read and when the id isn't among them.
  // Without the check for data, the screen would close itself during loading.
  useWhen(!!cartsQuery.data && !cart, () => closeScreen(route));
  return (
    <View style={styles.screen}>
      <SimpleHeader iconName="close" title="Select a Store" />
      <WhenKnown query={cartsQuery}>
        {() => (cart ? <Locations cart={cart.node} route={route} /> : <Loading />)}
      </WhenKnown>
    </View>
  );
}

/**
 * On windows wider than 640, the list keeps that width and is centred; on narrower ones it fills
 * the width.
 */
const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  search: { paddingLeft: 15 },
  list: { alignSelf: 'center', maxWidth: 640, paddingBottom: 40, width: '100%' },
  nothing: { alignItems: 'center', gap: 16, padding: 40 },
  nothingText: { ...TEXTS.note, textAlign: 'center' },
});
