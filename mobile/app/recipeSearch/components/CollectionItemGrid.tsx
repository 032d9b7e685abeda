import type { ReactNode } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import type { AddingTo } from '../../core/navigation/addingTo';
import type { PlanItemEdge } from '../../plans/catalog/planFields';
import { usePlanChanges } from '../../plans/usePlanChanges';
import { MAX_MOBILE_WIDTH } from '../../platform/screen/screenLimits';
import type { CollectionItemEdge } from '../catalog/collectionItemsCatalog';
import { GridItemRecipe, type ItemRecipe } from './GridItemRecipe';
import { ProductTile } from './ProductTile';

const TEXT_HEIGHT = 65;
/** The maximum height of a product's picture, however wide the window is. */
const TALLEST_PRODUCT = 220;

type ItemProduct = NonNullable<CollectionItemEdge['node']['product']>;
type PlanItems = Readonly<Record<string, PlanItemEdge | undefined>>;

type TileProps = {
  /** The block's index in its row. The analytics use it as the position of all its tiles. */
  index: number;
  navToRecipeDetail: (pressed: {
    recipe: ItemRecipe;
    recipePosition: number;
    item: CollectionItemEdge;
  }) => void;
  navToProductDetail: (pressed: { product: ItemProduct; productPosition: number }) => void;
  addingTo?: AddingTo;
  useQuantities?: boolean;
  hideSlButtons?: boolean;
  /**
   * The items don't come from one of the service's collections, so their ids must not be sent when
   * they are added to a plan.
   */
  fakeCollection?: boolean;
};

export type CollectionItemGridProps = TileProps & {
  /** One page of a collection's row, or a whole short row. */
  item: readonly CollectionItemEdge[];
  /** The items of the plan on screen, by recipe or product id. */
  addedRecipeIds?: PlanItems;
  addedProductIds?: PlanItems;
  /** Renders something else instead of the tiles. */
  renderItem?: (item: CollectionItemEdge) => ReactNode;
  rowStyle?: StyleProp<ViewStyle>;
};

type GridItemProps = TileProps & {
  item: CollectionItemEdge;
  addedItem?: PlanItemEdge;
  width: number;
};

function GridItem({
  item,
  addedItem,
  width,
  index,
  navToRecipeDetail,
  navToProductDetail,
  fakeCollection,
  ...control
}: GridItemProps) {
  const { addRecipeToPlan, ...productChanges } = usePlanChanges();
  const { id, recipe, product } = item.node;
  const collectionItemId = fakeCollection ? undefined : id;
  const position = index + 1;
  if (recipe) {
    return (
      <GridItemRecipe
        addedItem={addedItem}
        collectionItemId={collectionItemId}
        onOpen={() => navToRecipeDetail({ recipe, recipePosition: position, item })}
        recipe={recipe}
        width={width}
      />
    );
  }
  return (
    <View style={[styles.product, { width }]}>
      {product && (
        <ProductTile
          {...control}
          {...productChanges}
          addedItem={addedItem}
          collectionItemId={collectionItemId}
          index={index}
          isAdded={addedItem}
          item={product}
          noFloat
          noImageWrap
          noOptimisticAdd
          onOpen={() => navToProductDetail({ product, productPosition: position })}
        />
      )}
    </View>
  );
}

/** Shows recipes or products of a collection. Four form a square, any other number a row. */
export function CollectionItemGrid({
  item: items,
  addedRecipeIds = {},
  addedProductIds = {},
  renderItem,
  rowStyle,
  ...tile
}: CollectionItemGridProps) {
  const { currentScreenWidth } = useScreenWidth();
  const width = (Math.min(currentScreenWidth, MAX_MOBILE_WIDTH) - 30) * 0.45;

  const isSquare = items.length === 4;

  const renderTile = (item: CollectionItemEdge) => {
    const { id, recipe, product } = item.node;
    if (renderItem) {
      return (
        <View key={id} style={isSquare ? styles.half : { width }}>
          {renderItem(item)}
        </View>
      );
    }
    const planned = recipe ? addedRecipeIds[recipe.id] : product && addedProductIds[product.id];
    return (
      <GridItem {...tile} addedItem={planned ?? undefined} item={item} key={id} width={width} />
    );
  };
  if (!isSquare) {
    return (
      <ScrollView
        contentContainerStyle={styles.tiles}
        horizontal
        showsHorizontalScrollIndicator={false}
      >
        {items.map(renderTile)}
      </ScrollView>
    );
  }
  const height = width + TEXT_HEIGHT;
  const tallest = items[0].node.product ? TALLEST_PRODUCT : height;
  const row = [styles.tiles, { height: Math.min(height, tallest) }, rowStyle];
  return (
    <View>
      <View style={row}>{items.slice(0, 2).map(renderTile)}</View>
      <View style={row}>{items.slice(2).map(renderTile)}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', gap: 14, paddingHorizontal: 8 },
  product: { alignItems: 'center' },
  half: { flex: 1 },
});
