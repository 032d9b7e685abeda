import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { TEXT_DARK, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { ShownRecipe } from '../recipeScreen';

type Props = { recipe: ShownRecipe; onPress?: () => void; hideAuthor?: boolean };

function getAuthor({ publishedBy, publisher }: ShownRecipe) {
  const name = [publishedBy?.firstName ?? '', publishedBy?.lastName].filter(part => part != null);
  return name.join(' ') || publisher;
}

export function RecipeDescription({ recipe, onPress, hideAuthor }: Props) {
  if (!recipe.description) return null;
  return (
    <TouchableOpacity
      accessibilityRole={onPress && 'button'}
      activeOpacity={0.9}
      disabled={!onPress}
      onPress={onPress}
      style={styles.quote}
    >
      <FontAwesome color={THEME_GREEN} name="quote-left" size={20} />
      <Text style={styles.text}>{recipe.description}</Text>
      {!hideAuthor && <Text style={styles.author}>{getAuthor(recipe)}</Text>}
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  quote: { backgroundColor: 'white', gap: 10, paddingHorizontal: 20, paddingVertical: 15 },
  text: { color: TEXT_DARK, fontFamily: 'Lato-Italic', fontSize: 16, lineHeight: 24 },
  author: TEXTS.label,
});
