import FontAwesome from '@expo/vector-icons/FontAwesome';
import { Image, StyleSheet, Text, View } from 'react-native';
import { Rating } from '../../components/pictures/Rating';
import { CONTROL_GRAY, TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { Maybe } from '../../core/utils/maybe';
import { shortenTitle } from '../../core/utils/text';
import { formatCount } from '../formatCount';

type RatedRecipe = {
  title?: Maybe<string>;
  averageRating?: Maybe<number>;
  reviewCount?: Maybe<number>;
  pinterestLikeCount?: Maybe<number>;
  fbLikeCount?: Maybe<number>;
};

function Stars({ recipe }: { recipe: RatedRecipe }) {
  const { averageRating, reviewCount } = recipe;
  const pins = recipe.pinterestLikeCount ?? 0;
  const likes = recipe.fbLikeCount ?? 0;
  if (averageRating) {
    return (
      <>
        <Rating color="#FFB400" rating={averageRating} size={12} spacing={3} />
        {!!reviewCount && <Text style={styles.count}>{formatCount(reviewCount)}</Text>}
      </>
    );
  }
  const isPinned = pins >= likes;
  return (
    <>
      <FontAwesome
        color={isPinned ? '#E60023' : '#1877F2'}
        name={isPinned ? 'pinterest' : 'facebook-official'}
        size={13}
      />
      <Text style={styles.count}>{formatCount(isPinned ? pins : likes)}</Text>
    </>
  );
}

const CartCount = ({ count }: { count: number }) => (
  <View accessibilityLabel={`${count} in your cart`} accessible style={styles.cart}>
    <Image source={require('../../../assets/icons/cart/shop-bold.png')} style={styles.cartIcon} />
    <Text style={styles.cartCount}>{count}</Text>
  </View>
);

type Props = { recipe: RatedRecipe; cartIngredients?: number };

/**
 * The texts below a recipe card's picture: its rating, the ingredients in the cart, and the title.
 */
export function RecipeCardText({ recipe, cartIngredients = 0 }: Props) {
  const isRated = !!(recipe.averageRating || recipe.pinterestLikeCount || recipe.fbLikeCount);
  const cart = cartIngredients > 0 && <CartCount count={cartIngredients} />;
  const title = <Text style={styles.title}>{shortenTitle(recipe.title, 80)}</Text>;
  return isRated ? (
    <View style={styles.text}>
      <View style={styles.line}>
        <View style={styles.stars}>
          <Stars recipe={recipe} />
        </View>
        {cart}
      </View>
      {title}
    </View>
  ) : (
    <View style={[styles.text, styles.line]}>
      {title}
      {cart}
    </View>
  );
}

const styles = StyleSheet.create({
  text: { paddingBottom: 8, paddingHorizontal: 2, paddingTop: 7 },
  line: { alignItems: 'flex-start', flexDirection: 'row', gap: 6 },
  stars: { alignItems: 'center', flex: 1, flexDirection: 'row', minHeight: 18 },
  count: { ...TEXTS.detail, marginLeft: 4 },
  title: { ...TEXTS.label, flexGrow: 1, flexShrink: 1, lineHeight: 19, minWidth: 0 },
  cart: {
    alignItems: 'center',
    borderColor: CONTROL_GRAY,
    borderRadius: 10,
    borderWidth: 1,
    flexDirection: 'row',
    gap: 3,
    minHeight: 19,
    paddingHorizontal: 7,
  },
  cartIcon: { height: 12, width: 12 },
  cartCount: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 12 },
});
