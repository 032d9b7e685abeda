import { Image, StyleSheet, View } from 'react-native';
import { ImageBackground } from '../../components/pictures/ImageBackground';
import { GROUND_GRAY } from '../../core/theme/colors';
import { getImage } from '../../core/utils/images';
import { pluralize } from '../../core/utils/units';
import type { RecipeCollectionEdge } from '../catalog/recipeCollectionsCatalog';
import { CollectionRow } from './CollectionRow';

const PICTURES = 3;
const DISTANCE = 14;

type Props = { item: RecipeCollectionEdge; onPress: (item: RecipeCollectionEdge) => void };

/** A collection with the pictures of its first recipes. */
export function RecipeCollectionItem({ item, onPress }: Props) {
  const { name, recipeCount, hiddenRecipeCount, recipecollectionitemSet } = item.node;
  // A diet that was only chosen to look around would otherwise seem to have deleted recipes.
  const hidden = hiddenRecipeCount ? ` · ${hiddenRecipeCount} FILTERED OUT` : '';
  const recipes = recipecollectionitemSet.edges.slice(0, PICTURES).map(({ node }) => node.recipe);
  return (
    <CollectionRow
      count={pluralize(recipeCount ?? 0, 'RECIPE', true) + hidden}
      name={name}
      onPress={() => onPress(item)}
    >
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
        // The first picture is drawn last, so that it is on top.
        .reverse()}
    </CollectionRow>
  );
}

const styles = StyleSheet.create({
  picture: {
    backgroundColor: '#475467',
    borderColor: 'white',
    borderRadius: 6,
    borderWidth: 1,
    height: 65,
    position: 'absolute',
    width: 65,
  },
  empty: { alignItems: 'center', backgroundColor: GROUND_GRAY, justifyContent: 'center' },
});
