import { StyleSheet, View } from 'react-native';
import { THEME_GREEN } from '../../core/theme/colors';

export const CREATE_PRODUCT_STEPS = {
  PRODUCT_META: 'productMeta',
  IMAGES: 'images',
  CLASSIFY: 'classify',
} as const;

/** The empty first entry makes the bar start at one third. */
export const CREATE_PRODUCT_STEPS_ORDER: string[] = [
  '',
  CREATE_PRODUCT_STEPS.PRODUCT_META,
  CREATE_PRODUCT_STEPS.IMAGES,
];

export const CREATE_RECIPE_STEPS = {
  RECIPE_NAME: 'recipeName',
  INGREDIENTS: 'ingredients',
  DIRECTIONS: 'directions',
  META: 'meta',
  IMAGES: 'images',
  DESCRIPTION: 'description',
} as const;

/** A progress bar. It renders nothing for a step that isn't in `order`. */
export function renderProgressBar(
  step: string,
  order: string[] = Object.values(CREATE_RECIPE_STEPS),
) {
  const stepsDone = order.indexOf(step);
  if (stepsDone < 0) return null;
  return <View style={[styles.bar, { width: `${(stepsDone / order.length) * 100}%` }]} />;
}

const styles = StyleSheet.create({ bar: { backgroundColor: THEME_GREEN, height: 5 } });
