import { useRef } from 'react';
import { type HostInstance, Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { GradientOverlay } from '../../components/pictures/GradientOverlay';
import { ImageBackground } from '../../components/pictures/ImageBackground';
import type { RecipeCardMeasures } from '../../core/navigation/routeParams';
import { GROUND_GRAY, LINE_GRAY, TEXT_DARK } from '../../core/theme/colors';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { getImage } from '../../core/utils/images';
import type { Maybe } from '../../core/utils/maybe';
import { shortenTitle } from '../../core/utils/text';
import { pluralize } from '../../core/utils/units';
import type { RecipeCard } from '../../recipes/catalog/recipeFields';
import { IngredientFigure } from '../../recipes/components/IngredientFigure';
import { useRecipeIngredientsRatio } from '../../recipes/useIngredientsRatio';

export const WIDTH = 250;
export const PICTURE_HEIGHT = 200;

export type PressedCard = {
  recipe: RecipeCard;
  /** The position in the row, starting at 1. */
  recipePosition: number;
  /** Missing if the card could not be measured. */
  measures?: RecipeCardMeasures;
};

type Props = {
  item: { node: RecipeCard & { imageUrl?: Maybe<string> } };
  /** The index in the row. */
  index: number;
  navToRecipeDetail?: (pressed: PressedCard) => void;
  /** The recipe can't be opened yet. */
  disabled?: boolean;
  /** Shows the picture from the page from which the recipe is being imported. */
  useImageUrl?: boolean;
};

/** A recipe in a row that scrolls sideways. */
export function RecipeItem({
  item: { node: recipe },
  index,
  navToRecipeDetail,
  disabled,
  useImageUrl,
}: Props) {
  const card = useRef<HostInstance>(null);
  const { cartIngredients, ...held } = useRecipeIngredientsRatio(recipe);

  const open = () => {
    const pressed = { recipe, recipePosition: index + 1 };
    if (!card.current) return navToRecipeDetail?.(pressed);
    card.current.measureInWindow((pageX, pageY) => {
      const measures = { itemHeight: PICTURE_HEIGHT, itemWidth: WIDTH, pageX, pageY };
      navToRecipeDetail?.({ ...pressed, measures });
    });
  };

  return (
    <Pressable
      accessibilityRole="button"
      disabled={disabled}
      onPress={open}
      ref={card}
      style={styles.card}
    >
      <ImageBackground
        imageStyle={styles.rounded}
        source={{ uri: getImage(useImageUrl ? recipe.imageUrl : recipe.imageFile) }}
        style={[styles.picture, styles.rounded]}
      >
        {GradientOverlay}
        <View style={styles.badge}>
          <IngredientFigure {...held} ingredientCount={recipe.ingredientCount} />
        </View>
      </ImageBackground>
      <View style={styles.text}>
        <Text numberOfLines={3} style={styles.title}>
          {shortenTitle(recipe.title, 100)}
        </Text>
        {cartIngredients > 0 && (
          <View
            accessibilityLabel={`${pluralize(cartIngredients, 'ingredient')} in the cart`}
            accessible
            style={styles.inCart}
          >
            <Image
              source={require('../../../assets/icons/cart/shop-bold.png')}
              style={styles.cart}
            />
            <Text style={styles.cartCount}>{cartIngredients}</Text>
          </View>
        )}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8, width: WIDTH },
  picture: {
    backgroundColor: GROUND_GRAY,
    height: PICTURE_HEIGHT,
    justifyContent: 'flex-end',
    overflow: 'hidden',
    width: WIDTH,
  },
  rounded: { borderRadius: 10 },
  badge: { alignItems: 'flex-start', padding: 10 },
  text: { alignItems: 'flex-start', flexDirection: 'row', gap: 8 },
  title: { ...TEXTS.text, ...FILLS_ROW, lineHeight: 20 },
  inCart: {
    alignItems: 'center',
    borderColor: LINE_GRAY,
    borderRadius: 12,
    borderWidth: 1,
    flexDirection: 'row',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 3,
  },
  cart: { height: 15, width: 15 },
  cartCount: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 13 },
});
