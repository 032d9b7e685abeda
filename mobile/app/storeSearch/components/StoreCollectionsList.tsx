import { type ReactElement, type ReactNode, useMemo } from 'react';
import { FlatList, StyleSheet, Text } from 'react-native';
import type { ShoppingCartNode } from '../../carts/catalog/cartsCatalog';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import { currentScreenName } from '../../core/navigation/navigationState';
import { TEXTS } from '../../core/theme/texts';
import { CollectionRowContainerPure } from '../../recipeSearch/components/CollectionRowContainer';
import { useCollectionProducts, useStoreSearchCollections } from '../../stores/catalog/useStores';
import type { StoreProduct } from './StoreProductCard';

type RowProps = {
  id: string;
  title: string;
  index: number;
  cart: ShoppingCartNode;
  addingTo?: string;
  renderProduct: (product: StoreProduct) => ReactNode;
};

/** One category of a store, four products to a page. */
function StoreCollectionRow({ id, title, index, cart, addingTo, renderProduct }: RowProps) {
  const { data: found } = useCollectionProducts({
    storeSearchCollectionId: id,
    cartId: cart.id,
  });
  const products = useMemo(() => new Map(found?.edges.map(({ node }) => [node.id, node])), [found]);
  const event = () => ({
    screen_name: currentScreenName(),
    title,
    store_name: cart.store.name,
  });
  const seeAll = () => {
    NavigationService.navigate('SearchCollectionPlanProductsListContainer', {
      cartId: cart.id,
      storeSearchCollectionId: id,
      title,
      addingTo,
      hideTabNav: true,
    });
    track('SEE_ALL_STORE_SEARCH_COLLECTION', event());
  };
  return (
    <CollectionRowContainerPure
      collectionItems={
        found && {
          edges: [...products.keys()].map(id => ({ node: { id, recipe: null, product: null } })),
          // A separate screen shows the other products of this category.
          pageInfo: { hasNextPage: false },
        }
      }
      containerStyle={styles.row}
      headingStyle={styles.heading}
      index={index}
      onSeeAll={seeAll}
      onSwipe={() => track('SWIPE_STORE_SEARCH_COLLECTION', event())}
      renderItem={({ node }) => {
        const product = products.get(node.id);
        return product && renderProduct(product);
      }}
      rowStyle={styles.tiles}
      title={title}
    />
  );
}

type Props = Pick<RowProps, 'addingTo' | 'renderProduct'> & {
  cart?: ShoppingCartNode | null;
  storeId: string;
  header?: ReactElement;
  /** Returns what is shown above the row with this index. */
  renderCustomRows?: (index: number) => ReactNode;
};

/** Shows a store's products by category. */
export function StoreCollectionsList({ cart, storeId, header, renderCustomRows, ...row }: Props) {
  const collections = useStoreSearchCollections(storeId);
  if (!cart) return <Loading />;
  return (
    <WhenKnown query={collections}>
      {({ edges, pageInfo }) => (
        <FlatList
          data={edges}
          keyboardShouldPersistTaps="handled"
          keyExtractor={({ node }) => node.id}
          ListFooterComponent={
            pageInfo.hasNextPage ? (
              <Loading />
            ) : edges.length > 0 ? (
              <Text style={styles.end}>That's all the products in this list</Text>
            ) : undefined
          }
          ListHeaderComponent={header}
          onEndReached={collections.readMore}
          onEndReachedThreshold={0.5}
          renderItem={({ item: { node }, index }) => (
            <>
              {renderCustomRows?.(index)}
              <StoreCollectionRow
                {...row}
                cart={cart}
                id={node.id}
                index={index}
                title={node.title ?? ''}
              />
            </>
          )}
        />
      )}
    </WhenKnown>
  );
}

const styles = StyleSheet.create({
  row: { paddingLeft: 4 },
  // Aligned with the pictures.
  heading: { paddingLeft: 16, paddingRight: 20 },
  // The cards have a padding of their own. They are as far apart as the pages are.
  tiles: { gap: 8, height: 'auto', paddingRight: 0 },
  end: { ...TEXTS.note, padding: 24, textAlign: 'center' },
});
