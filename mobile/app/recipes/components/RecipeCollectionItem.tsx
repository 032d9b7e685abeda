import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { ImageBackground } from '../../components/common/ImageBackground';
import { TEXT_DARK, TEXT_SOFT } from '../../core/theme/colors';
import { getImage } from '../../core/utils/images';
import { pluralize } from '../../core/utils/units';
import type { RecipeCollectionEdge } from '../catalog/recipeCollectionsCatalog';

const PICTURES = 3;
const DISTANCE = 14;

type Props = { item: RecipeCollectionEdge; onPress: (item: RecipeCollectionEdge) => void };

/** A collection with the pictures of its first recipes. */
export function RecipeCollectionItem({ item, onPress }: Props) {
  const { name, recipeCount, recipecollectionitemSet } = item.node;
  const recipes = recipecollectionitemSet.edges.slice(0, PICTURES).map(({ node }) => node.recipe);
  return (
    <TouchableOpacity
      accessibilityRole="button"
      activeOpacity={0.5}
      onPress={() => onPress(item)}
      style={styles.row}
    >
      <View style={styles.pictures}>
        {recipes.length === 0 && (
          <View style={[styles.picture, styles.empty]}>
            <Image source={require('../../../assets/icons/recipe/plate.png')} />
          </View>
        )}
        {recipes
          .map((recipe, place) => (
            <ImageBackground
              key={recipe.id}
              source={{ uri: getImage(recipe.smallImageFile) }}
              style={[styles.picture, { left: place * DISTANCE }]}
            />
          ))
          // The first lies on top of the others.
          .reverse()}
      </View>
      <View style={styles.text}>
        <Text numberOfLines={2} style={styles.name}>
          {name}
        </Text>
        <Text style={styles.count}>{pluralize(recipeCount ?? 0, 'RECIPE', true)}</Text>
      </View>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', gap: 15, padding: 10 },
  pictures: { height: 65, width: 93 },
  picture: {
    backgroundColor: '#475467',
    borderColor: 'white',
    borderRadius: 6,
    borderWidth: 1,
    height: 65,
    position: 'absolute',
    width: 65,
  },
  empty: { alignItems: 'center', backgroundColor: '#F1F2F2', justifyContent: 'center' },
  text: { flex: 1 },
  name: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 20 },
  count: { color: TEXT_SOFT, fontFamily: 'Lato', fontSize: 12, letterSpacing: 0.5, marginTop: 4 },
});
