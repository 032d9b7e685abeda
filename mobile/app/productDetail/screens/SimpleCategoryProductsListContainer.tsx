import { useMemo } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { Loading } from '../../components/waiting/Loading';
import { NavigationService } from '../../core/navigation/navigationService';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { useLeaveWhenFailed } from '../../core/navigation/useLeaveWhenFailed';
import { COLUMN } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { brandsThatTell } from '../../products/brandsThatTell';
import { useProducts } from '../../products/catalog/useProducts';
import { ProductItem } from '../../products/components/ProductItem';
import { useProductsOnList } from '../../shoppingList/catalog/useProductsOnList';

/** Lists the products of one category, each with a button that adds it to the shopping list. */
export default function SimpleCategoryProductsListContainer({
  route,
}: ScreenProps<'SimpleCategoryProductsListContainer'>) {
  const { title = 'More products', subcategories } = route.params ?? {};
  const products = useProducts({ activeProductSubcategoryFilters: subcategories });
  const { data, readMore } = products;
  const brands = useMemo(() => brandsThatTell(data?.edges.map(({ node }) => node) ?? []), [data]);
  useLeaveWhenFailed(products);
  const { shoppingListProductIds, onAddToShoppingList, onRemoveFromShoppingList } =
    useProductsOnList();
  return (
    <View style={styles.screen}>
      <SimpleHeader title={title} />
      {data ? (
        <FlatList
          contentContainerStyle={styles.list}
          data={data.edges}
          extraData={shoppingListProductIds}
          keyExtractor={({ node }) => node.id}
          ListFooterComponent={
            data.pageInfo.hasNextPage ? (
              <Loading style={styles.loadingMore} />
            ) : (
              <Text style={styles.end}>That's all the products in this list</Text>
            )
          }
          onEndReached={readMore}
          onEndReachedThreshold={0.5}
          renderItem={({ item: { node } }) => (
            <ProductItem
              addProductToShoppingList={onAddToShoppingList}
              brand={brands.get(node.id)}
              onOpen={product =>
                NavigationService.pushStack('ProductContainer', { node: { product } })
              }
              product={node}
              removeProductFromShoppingList={onRemoveFromShoppingList}
              shopping
              slItemId={shoppingListProductIds[node.id]}
            />
          )}
          showsVerticalScrollIndicator={false}
        />
      ) : (
        <Loading />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  list: COLUMN,
  loadingMore: { marginBottom: 100 },
  end: { ...TEXTS.note, marginVertical: 50, textAlign: 'center' },
});
