import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { ImageBackground } from '../../components/pictures/ImageBackground';
import { NavigationService } from '../../core/navigation/navigationService';
import type { HeldRecipe } from '../../core/navigation/routeParams';
import { LINE_GRAY, VEIL } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getImage } from '../../core/utils/images';

/** A link to the recipe from which this one was copied. */
export const RecipeRemixedFrom = ({ recipe }: { recipe: HeldRecipe }) => (
  <TouchableOpacity
    accessibilityRole="button"
    onPress={() => NavigationService.pushStack('RecipeContainer', { recipe })}
    style={styles.card}
  >
    <ImageBackground source={{ uri: getImage(recipe.imageFile) }} style={styles.picture}>
      <View style={styles.shade}>
        <FontAwesome color="white" name="random" size={20} />
      </View>
    </ImageBackground>
    <View style={styles.text}>
      <Text style={styles.label}>REMIXED FROM</Text>
      <Text numberOfLines={2} style={styles.title}>
        {recipe.title}
      </Text>
    </View>
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    backgroundColor: 'white',
    borderTopColor: LINE_GRAY,
    borderTopWidth: 5,
    flexDirection: 'row',
    gap: 15,
    padding: 15,
  },
  picture: { borderRadius: 10, height: 58, overflow: 'hidden', width: 58 },
  shade: {
    alignItems: 'center',
    backgroundColor: VEIL,
    flex: 1,
    justifyContent: 'center',
  },
  text: { flex: 1, gap: 3 },
  label: { ...TEXTS.group, letterSpacing: 0.4 },
  title: { ...TEXTS.name, lineHeight: 21 },
});
