import { useRef, useState } from 'react';
import { SectionList, StyleSheet, Text, type TextInputInstance, View } from 'react-native';
import { withSlItemUnitForCartItems } from '../../carts/cartItems';
import type { ShoppingCartItemEdge, StoreProductEdge } from '../../carts/catalog/cartsCatalog';
import { useSwappableProducts } from '../../carts/catalog/useCarts';
import { fillMissing, swapProduct } from '../../carts/swapProduct';
import { type StoreSearchResult, withPackageSize } from '../../carts/useStoreSearch';
import { Loading } from '../../components/common/Loading';
import { SearchHeader } from '../../components/common/SearchHeader';
import { TryAgain } from '../../components/common/TryAgain';
import { useWhen } from '../../components/common/useWhen';
import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXTS } from '../../core/theme/texts';
import { whyUnread } from '../../core/toast/failures';
import { pluralize } from '../../core/utils/units';
import { CartLocationHeader } from '../../storeSearch/components/CartLocationHeader';
import { SwapCandidateRow } from '../components/SwapCandidateRow';

type Screen = ScreenProps<'SwapProductContainer'>;
type Candidate = StoreProductEdge['node'];

/** Replaces the product of a cart item, or adds one for a list item that the cart doesn't cover. */
function useSwap({ navigation, route }: Screen) {
  const { cartId, cart, item, slItem, slItemName } = route.params;
  const [isSwapping, setSwapping] = useState(false);

  async function send({ id: productId, price, targetPrice, retailerOfferid }: Candidate) {
    const offer = { cartId, productId, price: price || targetPrice || 0, retailerOfferid };
    const event = {
      new_product_id: productId,
      store_id: cart.store.id,
      store_location_id: cart.storeLocation?.id,
    };
    if (item) {
      if (!(await swapProduct({ ...offer, itemId: item.node.id }))) return false;
      track('SWAPPED_PRODUCT', { ...event, prev_product_id: item.node.product?.id });
    } else if (slItem) {
      if (!(await fillMissing({ ...offer, slItemId: slItem.id }))) return false;
      track('SWAPPED_MISSING_PRODUCT', { ...event, search_term: slItemName });
    }
    return true;
  }

  /** Closes the search, and the product's screen if it was opened from here. */
  const close = () => {
    const { routes } = navigation.getState();
    navigation.pop(routes.length - routes.findIndex(({ key }) => key === route.key));
  };

  /** Resolves to whether the product was swapped. */
  const swap = async (candidate: Candidate) => {
    if (isSwapping) return false;
    setSwapping(true);
    const isSwapped = await send(candidate);
    if (isSwapped) close();
    else setSwapping(false);
    return isSwapped;
  };
  return { isSwapping, swap };
}

type HeadingProps = { found: number; term: string; needed: string };

const Results = ({ found, term, needed }: HeadingProps) => (
  <View style={styles.heading}>
    <Text accessibilityRole="header" style={styles.title}>
      {`${pluralize(found, 'result')} for "${term}"`}
    </Text>
    {!!needed && <Text style={styles.needed}>{needed}</Text>}
  </View>
);

type OpenedProduct = Candidate | NonNullable<ShoppingCartItemEdge['node']['product']>;

const openProduct = (product: OpenedProduct, onSwapProduct?: () => Promise<boolean>) =>
  NavigationService.pushStack('ProductContainer', { node: { product }, onSwapProduct });

/** The product that is in the cart now. */
const CurrentSelection = ({ line }: { line: ShoppingCartItemEdge }) => {
  const [{ productWeight, pricePerUnit }] = withSlItemUnitForCartItems([line]);
  const { product, price, quantity } = line.node;
  return (
    <SwapCandidateRow
      name={product?.productName}
      onOpen={() => product && openProduct(product)}
      picture={product?.largeImageFile}
      price={(price ?? 0) / (quantity || 1)}
      pricePerUnit={pricePerUnit}
      size={productWeight}
    />
  );
};

/** Lets the user find another product for a cart item, or one for a missing list item. */
export default function SwapProductContainer(screen: Screen) {
  const { params } = screen.route;
  const { cartId, cart, item, slItemName = '', formattedQuantity } = params;
  const [text, setText] = useState(slItemName);
  // Without a search text, the back end returns products similar to the present one.
  const [searched, setSearched] = useState(params.searchQuery);
  const field = useRef<TextInputInstance | null>(null);
  const { data, error, refetch } = useSwappableProducts({ cartId, item, searchQuery: searched });
  const { isSwapping, swap } = useSwap(screen);
  const candidates = data?.shoppingCartSwappableProducts.edges.map(withPackageSize);

  const reset = () => {
    setText('');
    field.current?.focus();
  };
  // The store may use another name than the shopping list. So after an empty first search, the
  // field is cleared once for other words.
  const foundNothing = candidates?.length === 0 && searched === params.searchQuery && !item;
  useWhen(foundNothing, reset);

  const renderCandidate = ({ node, productWeight, pricePerUnit }: StoreSearchResult) => (
    <SwapCandidateRow
      key={node.id}
      name={node.productName}
      onOpen={() => openProduct(node, () => swap(node))}
      onSwap={() => swap(node)}
      picture={node.largeImageFile}
      price={node.price || node.targetPrice || 0}
      pricePerUnit={pricePerUnit}
      size={productWeight}
    />
  );

  const amount = formattedQuantity?.replace('-', '').trim();
  const renderContent = () => {
    if (isSwapping) return <Loading />;
    if (error && !candidates)
      return <TryAgain onPress={() => refetch()} reason={whyUnread(error)} />;
    const sections = [
      item && {
        heading: (
          <Text accessibilityRole="header" style={[styles.heading, styles.title]}>
            Current selection
          </Text>
        ),
        data: [<CurrentSelection key={item.node.id} line={item} />],
      },
      candidates && {
        heading: (
          <Results
            found={candidates.length}
            needed={amount ? `You need ${amount} of ${slItemName}` : ''}
            term={searched ?? slItemName}
          />
        ),
        data: candidates.map(renderCandidate),
      },
    ];
    return (
      <SectionList
        contentContainerStyle={styles.list}
        keyboardShouldPersistTaps="handled"
        ListFooterComponent={candidates ? undefined : <Loading />}
        renderItem={({ item: row }) => row}
        renderSectionHeader={({ section }) => section.heading}
        sections={sections.filter(section => !!section)}
        showsVerticalScrollIndicator={false}
        stickySectionHeadersEnabled
      />
    );
  };

  return (
    <View style={styles.screen}>
      <SearchHeader
        back
        getRef={({ _root }) => {
          field.current = _root;
        }}
        onBack={NavigationService.goBack}
        onChangeText={setText}
        onResetSearch={reset}
        onSubmit={() => text.trim() && setSearched(text)}
        placeholder="Search for a replacement"
        value={text}
      />
      <CartLocationHeader
        storeImageLink={cart.store.imageLink}
        storeLocationName={cart.storeLocation?.name ?? cart.store.name}
      />
      {renderContent()}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  list: { paddingBottom: 60 },
  heading: {
    backgroundColor: 'white',
    gap: 4,
    paddingBottom: 6,
    paddingHorizontal: 20,
    paddingTop: 18,
  },
  title: TEXTS.name,
  needed: TEXTS.note,
});
