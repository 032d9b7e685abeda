import { type ComponentProps, memo, useRef } from 'react';
import { type HostInstance, Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { GradientOverlay } from '../../components/common/GradientOverlay';
import { ImageBackground } from '../../components/common/ImageBackground';
import { INITIAL_WIDTH } from '../../components/common/withScreenWidth';
import { track } from '../../core/analytics/track';
import type { RecipeCardMeasures } from '../../core/navigation/routeParams';
import { getImage } from '../../core/utils/images';
import type { RecipeCard } from '../catalog/recipeFields';
import { RecipeCardText } from './RecipeCardText';
import { useRecipeIngredientsRatio } from './withRecipeIngredientsRatio';

export type OpenedRecipe = {
  recipe: RecipeCard;
  /** The card's place in its grid, row by row, from 1. */
  recipePosition: number;
  /** Where the card stands; nothing when it couldn't be measured. */
  measures?: RecipeCardMeasures;
};

type Props = {
  item: { node: RecipeCard };
  /** The card's row, from 0. */
  index?: number;
  /** The card's column, from 0. */
  itemIndex?: number;
  numberOfColumns?: number;
  listWidth?: number;
  itemWidth?: number;
  itemHeight?: number;
  borderRadius?: number;
  noText?: boolean;
  noRatio?: boolean;
  /** A still picture, without any gesture. */
  disabled?: boolean;
  showPlus?: boolean;
  onPlusButton?: () => void;
  /** The collection that the grid shows, when it shows one. */
  recipeCollectionId?: string;
  showImportingState?: boolean;
  showReadyForReviewState?: boolean;
  showEditRecipePending?: boolean;
  showErrorState?: boolean;
  navToRecipeDetail?: (opened: OpenedRecipe) => void;
  /** In place of the card's own way to the review of an imported recipe. */
  navigateToReviewIngredientsContainer?: (recipeId: string) => void;
};

function getItemHeight({ itemHeight, listWidth, numberOfColumns }: Props) {
  if (itemHeight) return itemHeight;
  if (numberOfColumns) return ((listWidth || INITIAL_WIDTH) / numberOfColumns) * 1.2;
  return INITIAL_WIDTH * 0.46 * 1.3;
}

const getRecipePosition = ({ index = 0, itemIndex = 0, numberOfColumns = 2 }: Props) =>
  index * numberOfColumns + itemIndex + 1;

/** Drawn over the picture: how much of the recipe is in the house, and how long it takes. */
function RecipeFigures({ recipe }: { recipe: RecipeCard }) {
  const { renderRatio, availableIngredients } = useRecipeIngredientsRatio(recipe);
  const count = recipe.ingredientCount ?? 0;
  return (
    <View style={styles.figures}>
      {renderRatio ? (
        <Text style={styles.figure}>{`${availableIngredients} / ${count}`}</Text>
      ) : (
        <View style={styles.allHeld}>
          <Image
            source={require('../../../assets/icons/recipe/pantry-icon-white-with-shadow.png')}
            style={styles.pantry}
          />
          <Text style={styles.figure}>{count}</Text>
        </View>
      )}
      <Text style={styles.figure}>{recipe.timeString}</Text>
    </View>
  );
}

/** A recipe in a grid: a tap on its picture opens it. */
export const DynamicRecipeColumnItem = memo(function DynamicRecipeColumnItem(props: Props) {
  const { item, itemWidth, borderRadius = 10, noText, noRatio, disabled, showPlus } = props;
  const recipe = item.node;
  const card = useRef<HostInstance>(null);
  const height = getItemHeight(props);
  const { cartIngredients } = useRecipeIngredientsRatio(recipe);

  const open = () => {
    const opened = { recipe, recipePosition: getRecipePosition(props) };
    track('VIEW_ITEM', { search_term: '', item_id: recipe.id, type: 'recipe' });
    if (!card.current) return props.navToRecipeDetail?.(opened);
    card.current.measureInWindow((x, y, width) => {
      const measures = { pageX: x - 8, pageY: y, itemWidth: width, itemHeight: height };
      props.navToRecipeDetail?.({ ...opened, measures });
    });
  };

  return (
    <View
      // Android leaves out views that draw nothing, and they can't be measured.
      collapsable={false}
      ref={card}
      style={[styles.card, itemWidth ? { width: itemWidth } : styles.share]}
    >
      <Pressable
        accessibilityLabel={recipe.title ?? 'Recipe'}
        accessibilityRole={disabled ? undefined : 'button'}
        disabled={disabled}
        onPress={open}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <ImageBackground
          source={{ uri: getImage(recipe.smallImageFile) }}
          style={[styles.picture, { borderRadius, height }]}
        >
          {GradientOverlay}
          {!noRatio && <RecipeFigures recipe={recipe} />}
        </ImageBackground>
      </Pressable>
      {showPlus && (
        <Pressable
          accessibilityLabel="What a recipe card can do"
          accessibilityRole="button"
          hitSlop={8}
          onPress={props.onPlusButton}
          style={styles.plus}
        >
          <Image
            source={require('../../../assets/icons/shoppingList/plus-white-outline.png')}
            style={styles.plusIcon}
          />
        </Pressable>
      )}
      {!noText && <RecipeCardText cartIngredients={cartIngredients} recipe={recipe} />}
    </View>
  );
});

export type RecipeCardProps = ComponentProps<typeof DynamicRecipeColumnItem>;

const styles = StyleSheet.create({
  card: { marginBottom: 16, marginHorizontal: 5 },
  share: { flex: 1 },
  pressed: { transform: [{ scale: 0.98 }] },
  picture: { backgroundColor: '#EEE', justifyContent: 'flex-end' },
  figures: {
    alignItems: 'center',
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingBottom: 8,
    paddingHorizontal: 9,
  },
  figure: {
    color: 'white',
    fontFamily: 'Lato-Bold',
    fontSize: 13,
    textShadowColor: 'rgba(0, 0, 0, 0.6)',
    textShadowOffset: { height: 1, width: 0 },
    textShadowRadius: 3,
  },
  allHeld: { alignItems: 'center', flexDirection: 'row', gap: 4 },
  pantry: { height: 18, width: 18 },
  plus: { position: 'absolute', right: 6, top: 6 },
  plusIcon: { height: 28, width: 28 },
});
