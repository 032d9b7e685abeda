import FontAwesome from '@expo/vector-icons/FontAwesome';
import type { ComponentProps } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { track } from '../../core/analytics/track';
import { logError } from '../../core/logging/log';
import { completeOnce } from '../../core/onboarding/onboardingProgress';
import { LINE_GRAY, TEXT_DARK, THEME_GREEN } from '../../core/theme/colors';
import { recordCooking } from '../../recipes/recordCooking';
import type { ShownRecipe } from '../recipeScreen';

type ActionProps = {
  text: string;
  icon: ComponentProps<typeof FontAwesome>['name'];
  onPress: () => void;
};

const Action = ({ text, icon, onPress }: ActionProps) => (
  <TouchableOpacity accessibilityRole="button" onPress={onPress} style={styles.action}>
    <FontAwesome aria-hidden color={THEME_GREEN} name={icon} size={24} />
    <Text style={styles.text}>{text}</Text>
  </TouchableOpacity>
);

type Props = { recipe: ShownRecipe; onAdd: () => void; onRemix: () => void };

/** Buttons that add the recipe to a list or plan, record that it was cooked, and copy it. */
export function RecipeActionsCard({ recipe, onAdd, onRemix }: Props) {
  const onCooked = () => {
    recordCooking(recipe);
    completeOnce('COOK_A_RECIPE').catch(logError);
  };
  const remix = () => {
    track('REMIX_RECIPE', { recipe_id: recipe.id, location: 'RecipeActionsCard' });
    onRemix();
  };
  return (
    <View style={styles.card}>
      <Action icon="plus-square-o" onPress={onAdd} text="ADD TO" />
      <View style={styles.divider} />
      <Action icon="fire" onPress={onCooked} text="I COOKED THIS" />
      <View style={styles.divider} />
      <Action icon="random" onPress={remix} text="REMIX RECIPE" />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    backgroundColor: 'white',
    flexDirection: 'row',
    paddingVertical: 10,
  },
  action: { alignItems: 'center', flex: 1, gap: 8, paddingVertical: 10 },
  text: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 11, letterSpacing: 0.3 },
  divider: { backgroundColor: LINE_GRAY, height: 45, width: 1 },
});
