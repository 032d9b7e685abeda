import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { FadingPlaceholder } from '../../components/waiting/FadingPlaceholder';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { formatTimeFromSeconds } from '../../core/utils/times';
import type { Recipe } from '../catalog/recipesCatalog';

const Statistic = ({ value, label }: { value?: string | number | null; label: string }) =>
  !!value && (
    <View style={styles.statistic}>
      <Text style={styles.value}>{value}</Text>
      <Text style={styles.label}>{label}</Text>
    </View>
  );

const Time = ({ seconds, label }: { seconds?: number | null; label: string }) => (
  <Statistic label={label} value={seconds ? formatTimeFromSeconds(seconds) : undefined} />
);

const Divider = () => <View style={styles.divider} />;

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

/** Shows a recipe's time, calories and price. */
export function RecipeStatsCard({ recipe, directions = false, style }: Props) {
  const { prepTimeSeconds, cookTimeSeconds, timeSeconds } = recipe;
  const { getCalories, averagePricePerServing } = recipe;
  if (!directions) {
    return (
      <View style={[styles.row, style]}>
        <Time label="TOTAL TIME" seconds={timeSeconds} />
        {!!timeSeconds && !!getCalories && <Divider />}
        <Statistic label="CALORIES" value={getCalories} />
        {!!averagePricePerServing && <Divider />}
        <Statistic
          label="PER SERVING"
          value={averagePricePerServing && `$${averagePricePerServing.toFixed(2)}`}
        />
      </View>
    );
  }
  if (!prepTimeSeconds && !cookTimeSeconds) return null;
  return (
    <View style={[styles.row, style]}>
      <Time label="PREP TIME" seconds={prepTimeSeconds} />
      {!!prepTimeSeconds && !!cookTimeSeconds && <Divider />}
      <Time label="COOK TIME" seconds={cookTimeSeconds} />
      {!!cookTimeSeconds && !!timeSeconds && <Divider />}
      <Time label="TOTAL TIME" seconds={timeSeconds} />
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
