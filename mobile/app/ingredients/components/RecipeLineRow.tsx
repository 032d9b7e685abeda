import { StyleSheet, Text, View } from 'react-native';
import { CustomImage } from '../../components/pictures/CustomImage';
import { TEXTS } from '../../core/theme/texts';
import { getImage } from '../../core/utils/images';
import type { RecipeLine } from '../recipeLine';

/** Shows an ingredient as the recipe writes it. */
export const RecipeLineRow = ({ line }: { line: RecipeLine }) => (
  <View style={styles.row}>
    <CustomImage
      source={{ uri: getImage(line.coreIngredient?.imageFile || line.recipe?.imageFile) }}
      style={styles.picture}
    />
    <View style={styles.words}>
      <Text style={styles.title}>Recipe Ingredient</Text>
      {!!line.rawIngredientString && (
        <Text numberOfLines={2} style={styles.raw}>
          {line.rawIngredientString}
        </Text>
      )}
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', paddingHorizontal: 20, paddingVertical: 10 },
  picture: { borderRadius: 10, height: 80, width: 80 },
  words: { flex: 1, marginLeft: 15 },
  title: TEXTS.label,
  raw: { ...TEXTS.aside, marginTop: 4 },
});
