import { useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { useEffect, useMemo } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import Loading from '../../components/common/Loading';
import { TryAgain } from '../../components/common/TryAgain';
import { useLatestCallback } from '../../components/common/useLatestCallback';
import { fetchNextPage } from '../../core/graphql/fetchNextPage';
import type { RouteParams } from '../../core/navigation/routeParams';
import { showFailure } from '../../core/toast/failures';
import { RefreshControl } from '../../platform/RefreshControl';
import { MAX_MOBILE_WIDTH } from '../../platform/screenLimits';
import { useProducts } from '../../products/catalog/withProducts';
import { useProductPurchases } from '../useProductPurchases';
import { AddableProductRow, type OpenedProduct } from './AddableProductRow';
import { ProductListHeader } from './ProductListHeader';
import { PurchaseListFooter } from './PurchaseListFooter';

type Props = { submittedSearchTerm: string; activeProductCategoryFilters: string[] };

/** Products of the catalog: what the pantry lacks is added with one tap, the rest is counted. */
export function ProductListContainer(search: Props) {
  const navigation = useNavigation<StackNavigationProp<RouteParams>>();
  const { allProducts, error, refetch, fetchMore } = useProducts(search);
  const products = useMemo(() => allProducts?.edges.map(({ node }) => node), [allProducts]);
  const { purchases, isLoading, ...changes } = useProductPurchases(products);
  const onAdd = useLatestCallback(changes.add);
  const onChangePending = useLatestCallback(changes.changePending);
  const onRemovePending = useLatestCallback((productId: string) =>
    changes.removePending(productId),
  );
  const onOpen = useLatestCallback((node: OpenedProduct) =>
    navigation.push('ProductContainer', { node }),
  );

  useEffect(() => {
    if (error) showFailure(error);
  }, [error]);

  if (error && !allProducts) return <TryAgain onPress={refetch} />;
  if (isLoading || !allProducts) return <Loading />;
  return (
    <FlatList
      contentContainerStyle={styles.list}
      data={products}
      extraData={purchases}
      keyboardShouldPersistTaps="handled"
      keyExtractor={({ id }) => id}
      ListFooterComponent={<PurchaseListFooter pageInfo={allProducts.pageInfo} />}
      ListHeaderComponent={<ProductListHeader {...search} />}
      onEndReached={() => fetchNextPage(allProducts.pageInfo.hasNextPage, fetchMore)}
      onEndReachedThreshold={0.4}
      refreshControl={<RefreshControl onRefresh={refetch} />}
      renderItem={({ item }) => (
        <AddableProductRow
          onAdd={onAdd}
          onChangePending={onChangePending}
          onOpen={onOpen}
          onRemovePending={onRemovePending}
          product={item}
          purchase={purchases[item.id]}
        />
      )}
      style={styles.screen}
    />
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  list: { alignSelf: 'center', maxWidth: MAX_MOBILE_WIDTH, width: '100%' },
});
