import type { ReactElement } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { ProductTile, type TileProduct } from '../../recipeSearch/components/ProductTile';
import { RowHeading } from '../../recipeSearch/components/RowHeading';
import { RowPlaceholder } from '../../recipeSearch/components/RowPlaceholder';
import { ProductQuantityButtonsWithAvailablePlanIds } from '../../shoppingList/components/ProductQuantityButtonsWithAvailablePlanIds';

type Props<Product extends TileProduct> = {
  title: string;
  products: readonly Product[];
  loading?: boolean;
  onOpen: (product: Product, index: number) => void;
  readMore?: () => unknown;
  renderFooter?: () => ReactElement | null;
};

/** A row of products that the user can add to the household's plan. */
export function ProductsRow<Product extends TileProduct>({
  title,
  products,
  loading,
  onOpen,
  readMore,
  renderFooter,
}: Props<Product>) {
  const renderPlanButtons = (product: Product) => (
    <ProductQuantityButtonsWithAvailablePlanIds
      item={product}
      noFloat
      noOptimisticAdd
      quantityIconSize={25}
      useQuantities
    />
  );
  return (
    <View style={styles.row}>
      <RowHeading noSeeAll={loading} title={title} />
      {loading ? (
        <RowPlaceholder height={155} lines={['80%', '50%']} tiles={3} width={140} />
      ) : (
        <FlatList
          contentContainerStyle={styles.tiles}
          data={products}
          horizontal
          keyExtractor={({ id }) => id}
          ListFooterComponent={renderFooter}
          onEndReached={readMore}
          onEndReachedThreshold={0.5}
          renderItem={tile => (
            <ProductTile {...tile} onOpen={onOpen} renderQuantityButtons={renderPlanButtons} />
          )}
          showsHorizontalScrollIndicator={false}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { gap: 12 },
  tiles: { gap: 12, paddingHorizontal: 20 },
});
