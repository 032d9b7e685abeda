import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { ProfileImage } from '../../components/pictures/ProfileImage';
import { Rating } from '../../components/pictures/Rating';
import { TEXT_DARK, VEIL } from '../../core/theme/colors';
import { linesOnPicture } from '../../core/theme/texts';
import { formatCount } from '../../recipes/formatCount';
import type { ShownRecipe } from '../recipeScreen';

type Props = {
  recipe: ShownRecipe;
  /** Shows the text in white with a shadow. */
  isOverPicture?: boolean;
};

const colorOf = ({ isOverPicture }: Props) => (isOverPicture ? 'white' : TEXT_DARK);

export function RecipePublisher(props: Props & { loading: boolean; onPress: () => void }) {
  const { publisher, publishedBy } = props.recipe;
  const name = publishedBy
    ? `${publishedBy.firstName ?? ''} ${publishedBy.lastName ?? ''}`
    : publisher;
  if (!name) return null;
  return (
    <TouchableOpacity accessibilityRole="button" onPress={props.onPress} style={styles.publisher}>
      {!!publishedBy && (
        <ProfileImage
          placeholder={props.loading}
          profilePictureThumbUrl={publishedBy.profilePictureThumbUrl}
          profilePictureUrl={publishedBy.profilePictureUrl}
          style={styles.face}
        />
      )}
      <Text
        numberOfLines={1}
        style={[styles.name, { color: colorOf(props) }, props.isOverPicture && styles.shadow]}
      >
        {name}
      </Text>
    </TouchableOpacity>
  );
}

export const RecipeTitle = (props: Props) => (
  <Text
    accessibilityRole="header"
    // A longer title would overlap the buttons on the picture.
    numberOfLines={props.isOverPicture ? linesOnPicture(5) : undefined}
    style={[styles.title, { color: colorOf(props) }, props.isOverPicture && styles.shadow]}
  >
    {props.recipe.title}
  </Text>
);

/** Shows the recipe's stars, and its number of likes on other sites. */
export function RecipeRatings(props: Props) {
  const { averageRating, reviewCount, pinterestLikeCount, fbLikeCount } = props.recipe;
  if (!reviewCount && !pinterestLikeCount && !fbLikeCount) return <View style={styles.noRatings} />;
  const color = colorOf(props);
  const figure = [styles.figure, { color }];
  // A number of likes that nobody has counted isn't zero.
  const renderLikes = (count: number | null | undefined, logo: 'pinterest' | 'facebook-square') =>
    count != null && (
      <>
        <Text style={figure}>{formatCount(count)}</Text>
        <FontAwesome color={color} name={logo} size={20} />
      </>
    );
  return (
    <View style={styles.ratings}>
      {averageRating ? (
        <Rating color={color} rating={averageRating} size={18} spacing={3} />
      ) : (
        <>
          <Rating color={color} count={1} size={18} />
          <Text style={figure}>NO REVIEWS</Text>
        </>
      )}
      {!!reviewCount && <Text style={figure}>{formatCount(reviewCount)}</Text>}
      <View style={styles.space} />
      {renderLikes(pinterestLikeCount, 'pinterest')}
      {renderLikes(fbLikeCount, 'facebook-square')}
    </View>
  );
}

const styles = StyleSheet.create({
  publisher: {
    alignItems: 'center',
    alignSelf: 'flex-start',
    flexDirection: 'row',
    gap: 10,
    maxWidth: '100%',
  },
  face: { borderRadius: 18.75, height: 37.5, width: 37.5 },
  name: { flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 14 },
  title: { fontFamily: 'Lato-Black', fontSize: 28, lineHeight: 34 },
  shadow: {
    textShadowColor: VEIL,
    textShadowOffset: { height: 1, width: 0 },
    textShadowRadius: 4,
  },
  noRatings: { height: 16 },
  ratings: { alignItems: 'center', flexDirection: 'row', gap: 7, minHeight: 24 },
  figure: { fontFamily: 'Lato-Bold', fontSize: 14 },
  space: { flex: 1 },
});
