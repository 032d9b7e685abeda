import { useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { useEffect, useMemo } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { Explanation } from '../../components/sheets/Explanation';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import type { RouteParams } from '../../core/navigation/routeParams';
import { COLUMN } from '../../core/theme/rows';
import { showFailure } from '../../core/toast/failures';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import { brandsThatTell } from '../../products/brandsThatTell';
import { useProducts } from '../../products/catalog/useProducts';
import { useProductPurchases } from '../useProductPurchases';
import { AddableProductRow, type OpenedProduct } from './AddableProductRow';
import { ProductListHeader } from './ProductListHeader';
import { PurchaseListFooter } from './PurchaseListFooter';
import { PurchasesOfPage } from './PurchasesOfPage';

const PRODUCTS_PER_PAGE = 30;

function pagesOf(productIds: readonly string[]) {
  const pages: string[][] = [];
  for (let start = 0; start < productIds.length; start += PRODUCTS_PER_PAGE) {
    pages.push(productIds.slice(start, start + PRODUCTS_PER_PAGE));
  }
  return pages;
}

type NothingFoundProps = { searchTerm: string; onCreate: () => void };

const NothingFound = ({ searchTerm, onCreate }: NothingFoundProps) => (
  <View style={styles.nothing}>
    <Explanation>
      {`There aren’t any products${searchTerm && ` matching "${searchTerm}"`}.`}
    </Explanation>
    <View style={styles.create}>
      <ThemeButtonOutline onPress={onCreate} text="Manually create new product" />
    </View>
  </View>
);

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
  const brands = useMemo(() => brandsThatTell(products ?? []), [products]);
  const pages = useMemo(() => pagesOf(products?.map(({ id }) => id) ?? []), [products]);
  const { purchases, isLoading, onRead, add } = useProductPurchases(pantryCategoryId);
  const onAdd = useLatestCallback(add);
  const onOpen = useLatestCallback((node: OpenedProduct) =>
    navigation.push('ProductContainer', { node }),
  );
  const create = () =>
    navigation.navigate('CreateProductContainer', {
      createPurchase: true,
      pantryCategoryId,
      hideTabNav: true,
    });

  useEffect(() => {
    if (error) showFailure(error);
  }, [error]);

  return (
    <>
      {pages.map(productIds => (
        <PurchasesOfPage key={productIds[0]} onRead={onRead} productIds={productIds} />
      ))}
      {/* Waits until it is also known which of the products the pantry contains. */}
      <WhenKnown query={{ ...found, data: isLoading && pages.length > 0 ? undefined : data }}>
        {({ pageInfo }) => (
          <FlatList
            contentContainerStyle={styles.list}
            data={products}
            extraData={purchases}
            keyboardShouldPersistTaps="handled"
            keyExtractor={({ id }) => id}
            ListEmptyComponent={
              <NothingFound onCreate={create} searchTerm={search.submittedSearchTerm} />
            }
            ListFooterComponent={
              products?.length ? <PurchaseListFooter pageInfo={pageInfo} /> : undefined
            }
            ListHeaderComponent={<ProductListHeader {...search} />}
            onEndReached={readMore}
            onEndReachedThreshold={0.4}
            refreshControl={<RefreshControl onRefresh={refetch} />}
            renderItem={({ item }) => (
              <AddableProductRow
                brand={brands.get(item.id)}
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
    </>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  list: COLUMN,
  nothing: { gap: 12, paddingHorizontal: 20, paddingVertical: 30 },
  create: { minHeight: 60 },
});
