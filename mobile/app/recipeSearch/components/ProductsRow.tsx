import type { ReactElement } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { ProductQuantityButtonsWithAvailablePlanIds } from '../../shoppingList/components/ProductQuantityButtonsWithAvailablePlanIds';
import { ProductItem, type TileProduct } from './ProductItem';
import { RowHeading } from './RowHeading';
import { RowPlaceholder } from './RowPlaceholder';

type Props<Product extends TileProduct> = {
  title: string;
  products: readonly Product[];
  loading?: boolean;
  error?: unknown;
  onSeeAll?: () => void;
  onOpen: (product: Product, index: number) => void;
  keyExtractor?: (product: Product) => string;
  readMore?: () => unknown;
  renderFooter?: () => ReactElement | null;
  /** Shows a product as planned only after the plan has been read again. */
  noOptimisticAdd?: boolean;
};

/** A row of products that the user can add to the household's plan. */
export default function ProductsRow<Product extends TileProduct>({
  title,
  products,
  loading,
  error,
  onSeeAll,
  onOpen,
  keyExtractor = ({ id }) => id,
  readMore,
  renderFooter,
  noOptimisticAdd,
}: Props<Product>) {
  if (error) return null;
  const renderPlanButtons = (product: Product) => (
    <ProductQuantityButtonsWithAvailablePlanIds
      item={product}
      noOptimisticAdd={noOptimisticAdd}
      quantityIconSize={25}
      useQuantities
    />
  );
  return (
    <View style={styles.row}>
      <RowHeading noSeeAll={loading} onSeeAll={onSeeAll} title={title} />
      {loading ? (
        <RowPlaceholder height={155} lines={['80%', '50%']} tiles={3} width={140} />
      ) : (
        <FlatList
          contentContainerStyle={styles.tiles}
          data={products}
          horizontal
          keyExtractor={keyExtractor}
          ListFooterComponent={renderFooter}
          onEndReached={readMore}
          onEndReachedThreshold={0.5}
          renderItem={tile => (
            <ProductItem {...tile} onOpen={onOpen} renderQuantityButtons={renderPlanButtons} />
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
