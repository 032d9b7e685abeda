import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, View } from 'react-native';
import type { ArticleRecipe, FeaturedRecipe } from '../../articles/catalog/articlesCatalog';
import { LinkNav } from '../../articles/components/LinkNav';
import { CustomImage } from '../../components/pictures/CustomImage';
import { Rating } from '../../components/pictures/Rating';
import { GREEN_TEXT, GROUND_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getImage } from '../../core/utils/images';
import { RecipeStatsCard } from '../../recipes/components/RecipeStatsCard';
import { formatCount } from '../../recipes/formatCount';
import { RecipePreview } from './RecipePreview';

const LONGEST_DESCRIPTION = 300;

const shortened = (text: string) =>
  text.length > LONGEST_DESCRIPTION ? `${text.slice(0, LONGEST_DESCRIPTION)}...` : text;

type Props = {
  recipe: ArticleRecipe | FeaturedRecipe;
  /** Shows the picture beside the text. */
  isWide: boolean;
  /** The width of the whole card. */
  width: number;
};

/** A recipe in an article. The featured recipe also shows its ingredients and steps. */
export function ArticleRecipeCard({ recipe, isWide, width }: Props) {
  const { publisher, title, description, averageRating, reviewCount } = recipe;
  const isFeatured = 'recipeingredientSet' in recipe;
  const pictureWidth = isWide ? Math.min(440, width * 0.42) : width;
  const picture = (!isWide && recipe.smallImageFile) || recipe.imageFile;
  const button = (
    <LinkNav params={{ recipe }} route="RecipeContainer" style={styles.button}>
      <Text style={styles.buttonText}>{isFeatured ? 'View Complete Recipe' : 'View Recipe'}</Text>
    </LinkNav>
  );
  return (
    <View style={[styles.card, { width }]}>
      <View style={isWide ? styles.wide : styles.narrow}>
        <LinkNav accessibilityLabel={title} params={{ recipe }} route="RecipeContainer">
          <CustomImage
            resizeMode="cover"
            source={{ uri: getImage(picture) }}
            style={[
              styles.picture,
              { height: pictureWidth * (isWide ? 1.19 : 1.1), width: pictureWidth },
            ]}
          />
        </LinkNav>
        <View style={[styles.texts, isWide && styles.besidePicture]}>
          {!!publisher && <Text style={TEXTS.detail}>{publisher}</Text>}
          <LinkNav
            accessibilityRole={undefined}
            // Screen readers and the keyboard use the picture.
            accessible={false}
            focusable={false}
            params={{ recipe }}
            route="RecipeContainer"
          >
            <Text style={TEXTS.page}>{title}</Text>
          </LinkNav>
          {!!description && (
            <>
              <FontAwesome color={THEME_GREEN} name="quote-left" size={20} />
              <Text style={TEXTS.note}>{shortened(description)}</Text>
            </>
          )}
          {!!averageRating && (
            <View style={styles.rating}>
              <Rating color="#333333" rating={averageRating} size={15} />
              {!!reviewCount && <Text style={TEXTS.detail}>{formatCount(reviewCount)}</Text>}
            </View>
          )}
          <RecipeStatsCard recipe={recipe} style={[styles.stats, !isFeatured && styles.onWhite]} />
          {!isFeatured && button}
        </View>
      </View>
      {isFeatured && (
        <>
          <RecipePreview isWide={isWide} recipe={recipe} />
          {button}
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { alignSelf: 'center', gap: 20, paddingVertical: 24 },
  wide: { alignItems: 'center', flexDirection: 'row-reverse', gap: 48 },
  narrow: { gap: 16 },
  picture: { borderRadius: 16 },
  texts: { gap: 10 },
  besidePicture: { flex: 1 },
  rating: { alignItems: 'center', flexDirection: 'row', gap: 8 },
  stats: { borderRadius: 12, marginBottom: 10 },
  // The featured recipe lies on a grey band itself.
  onWhite: { backgroundColor: GROUND_GRAY },
  button: {
    alignItems: 'center',
    borderColor: THEME_GREEN,
    borderRadius: 25,
    borderWidth: 2,
    minHeight: 48,
    justifyContent: 'center',
  },
  buttonText: { ...TEXTS.name, color: GREEN_TEXT },
});
