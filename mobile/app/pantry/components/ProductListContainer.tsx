import { useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { useEffect, useMemo } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import type { RouteParams } from '../../core/navigation/routeParams';
import { COLUMN } from '../../core/theme/rows';
import { showFailure } from '../../core/toast/failures';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import { useProducts } from '../../products/catalog/useProducts';
import { useProductPurchases } from '../useProductPurchases';
import { AddableProductRow, type OpenedProduct } from './AddableProductRow';
import { ProductListHeader } from './ProductListHeader';
import { PurchaseListFooter } from './PurchaseListFooter';

type Props = {
  submittedSearchTerm: string;
  activeProductCategoryFilters: string[];
  /** The pantry category into which the user puts the products. */
  pantryCategoryId?: string;
};

/**
 * Lists products of the catalog. Each has an "add" button or, if the pantry contains it, its
 * quantity.
 */
export function ProductListContainer({ pantryCategoryId, ...search }: Props) {
  const navigation = useNavigation<StackNavigationProp<RouteParams>>();
  const found = useProducts({
    activeProductCategoryFilters: search.activeProductCategoryFilters,
    searchTerm: search.submittedSearchTerm,
  });
  const { data, error, refetch, readMore } = found;
  const products = useMemo(() => data?.edges.map(({ node }) => node), [data]);
  const { purchases, isLoading, add } = useProductPurchases(products, pantryCategoryId);
  const onAdd = useLatestCallback(add);
  const onOpen = useLatestCallback((node: OpenedProduct) =>
    navigation.push('ProductContainer', { node }),
  );

  useEffect(() => {
    if (error) showFailure(error);
  }, [error]);

  return (
    // Waits until it is also known which of the products the pantry contains.
    <WhenKnown query={{ ...found, data: isLoading ? undefined : data }}>
      {({ pageInfo }) => (
        <FlatList
          contentContainerStyle={styles.list}
          data={products}
          extraData={purchases}
          keyboardShouldPersistTaps="handled"
          keyExtractor={({ id }) => id}
          ListFooterComponent={<PurchaseListFooter pageInfo={pageInfo} />}
          ListHeaderComponent={<ProductListHeader {...search} />}
          onEndReached={readMore}
          onEndReachedThreshold={0.4}
          refreshControl={<RefreshControl onRefresh={refetch} />}
          renderItem={({ item }) => (
            <AddableProductRow
              onAdd={onAdd}
              onOpen={onOpen}
              product={item}
              purchase={purchases[item.id]}
            />
          )}
          style={styles.screen}
        />
      )}
    </WhenKnown>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  list: COLUMN,
});
