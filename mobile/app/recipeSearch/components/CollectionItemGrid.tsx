import FontAwesome from '@expo/vector-icons/FontAwesome';
import { type ReactNode, useState } from 'react';
import {
  Image,
  ScrollView,
  type StyleProp,
  StyleSheet,
  Text,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { GradientOverlay } from '../../components/common/GradientOverlay';
import { ImageBackground } from '../../components/common/ImageBackground';
import { useScreenWidth } from '../../components/common/useScreenWidth';
import type { AddingTo } from '../../core/navigation/addingTo';
import { GROUND_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getImageUrl } from '../../core/utils/images';
import { shortenTitle } from '../../core/utils/text';
import type { PlanItemEdge } from '../../plans/catalog/planFields';
import { usePlanChanges } from '../../plans/usePlanChanges';
import { triggerHapticFeedback } from '../../platform/haptics';
import { MAX_MOBILE_WIDTH } from '../../platform/screenLimits';
import { IngredientFigure } from '../../recipes/components/IngredientFigure';
import { useRecipeIngredientsRatio } from '../../recipes/useIngredientsRatio';
import type { CollectionItemEdge } from '../catalog/collectionItemsCatalog';
import { ProductTile } from './ProductTile';

const TEXT_HEIGHT = 65;
/** The maximum height of a product's picture, however wide the window is. */
const TALLEST_PRODUCT = 220;

type ItemRecipe = NonNullable<CollectionItemEdge['node']['recipe']>;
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

type RecipeTileProps = {
  recipe: ItemRecipe;
  addedItem?: PlanItemEdge;
  collectionItemId?: string;
  width: number;
  onOpen: () => void;
};

function GridItemRecipe({ recipe, addedItem, collectionItemId, width, onOpen }: RecipeTileProps) {
  const { addRecipeToPlan, removeProductFromPlan: removeFromPlan } = usePlanChanges();
  const { cartIngredients, ...held } = useRecipeIngredientsRatio(recipe);
  // Hides a removed item at once. `addedItem` changes only when the plan has been read again.
  const [removedItem, setRemovedItem] = useState<PlanItemEdge>();
  const isAdded = !!addedItem && addedItem !== removedItem;

  const add = () => {
    triggerHapticFeedback();
    addRecipeToPlan({ collectionItemId, recipeId: recipe.id, recipe });
  };
  const remove = () => {
    setRemovedItem(addedItem);
    removeFromPlan({ recipeId: recipe.id, noToast: true });
  };
  return (
    <View style={{ width }}>
      <TouchableOpacity
        accessibilityLabel={recipe.title ?? undefined}
        accessibilityRole="button"
        activeOpacity={0.9}
        onPress={onOpen}
      >
        <ImageBackground
          source={{ uri: getImageUrl(recipe.imageFile) }}
          style={[styles.picture, { height: width, width }]}
        >
          {GradientOverlay}
          <View style={styles.figure}>
            <IngredientFigure {...held} ingredientCount={recipe.ingredientCount} />
          </View>
        </ImageBackground>
      </TouchableOpacity>
      <TouchableOpacity
        accessibilityLabel={isAdded ? 'Remove from plan' : 'Add to plan'}
        accessibilityRole="button"
        hitSlop={10}
        onPress={isAdded ? remove : add}
        style={styles.button}
      >
        {isAdded ? (
          <FontAwesome color={THEME_GREEN} name="check-circle" size={28} />
        ) : (
          <Image
            source={require('../../../assets/icons/shoppingList/plus-white-outline.png')}
            style={styles.plus}
          />
        )}
      </TouchableOpacity>
      <Text ellipsizeMode="tail" numberOfLines={2} style={styles.title}>
        {shortenTitle(recipe.title, 100)}
      </Text>
    </View>
  );
}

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
  picture: { backgroundColor: GROUND_GRAY, borderRadius: 10, justifyContent: 'flex-end' },
  figure: { alignItems: 'flex-start', padding: 10 },
  button: { position: 'absolute', right: 8, top: 8 },
  plus: { height: 28, width: 28 },
  title: { ...TEXTS.text, lineHeight: 20, marginTop: 8 },
  product: { alignItems: 'center' },
  half: { flex: 1 },
});
