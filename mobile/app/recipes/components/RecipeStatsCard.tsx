import { Fragment } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { FadingPlaceholder } from '../../components/waiting/FadingPlaceholder';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { formatTimeFromSeconds } from '../../core/utils/times';
import type { Recipe } from '../catalog/recipesCatalog';

const timeOf = (seconds?: number | null) => (seconds ? formatTimeFromSeconds(seconds) : undefined);

type Props = {
  recipe: Partial<
    Pick<
      Recipe,
      | 'prepTimeSeconds'
      | 'cookTimeSeconds'
      | 'timeSeconds'
      | 'getCalories'
      | 'averagePricePerServing'
    >
  >;
  /** Also shows the separate times for preparing and cooking. */
  directions?: boolean;
  style?: StyleProp<ViewStyle>;
};

function getStatistics({ recipe, directions }: Props) {
  const { prepTimeSeconds, cookTimeSeconds, timeSeconds } = recipe;
  const { getCalories, averagePricePerServing: price } = recipe;
  const total = { label: 'TOTAL TIME', value: timeOf(timeSeconds) };
  if (!directions) {
    return [
      total,
      { label: 'CALORIES', value: getCalories },
      { label: 'PER SERVING', value: price && `$${price.toFixed(2)}` },
    ];
  }
  if (!prepTimeSeconds && !cookTimeSeconds) return [];
  return [
    { label: 'PREP TIME', value: timeOf(prepTimeSeconds) },
    { label: 'COOK TIME', value: timeOf(cookTimeSeconds) },
    total,
  ];
}

/** Shows a recipe's time, calories and price, as far as they are known. */
export function RecipeStatsCard(props: Props) {
  const known = getStatistics(props).filter(({ value }) => !!value);
  if (known.length === 0) return null;
  return (
    <View style={[styles.row, props.style]}>
      {known.map(({ label, value }, place) => (
        <Fragment key={label}>
          {place > 0 && <View style={styles.divider} />}
          <View style={styles.statistic}>
            <Text style={styles.value}>{value}</Text>
            <Text style={styles.label}>{label}</Text>
          </View>
        </Fragment>
      ))}
    </View>
  );
}

export const StatsPlaceholder = () => (
  <View style={styles.row}>
    {[0, 1, 2].map(place => (
      <View key={place} style={styles.statistic}>
        <FadingPlaceholder style={styles.valuePlaceholder} />
        <FadingPlaceholder style={styles.labelPlaceholder} />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    backgroundColor: 'white',
    flexDirection: 'row',
    gap: 4,
    minHeight: 80,
    paddingHorizontal: 10,
    paddingVertical: 15,
  },
  statistic: { alignItems: 'center', flex: 1, gap: 4, minWidth: 'auto' },
  value: { ...TEXTS.title, textAlign: 'center' },
  label: { ...TEXTS.group, letterSpacing: 0.4, textAlign: 'center' },
  valuePlaceholder: { borderRadius: 4, height: 18, width: '60%' },
  labelPlaceholder: { borderRadius: 4, height: 12, width: '60%' },
  divider: { backgroundColor: LINE_GRAY, height: 40, width: 1 },
});
