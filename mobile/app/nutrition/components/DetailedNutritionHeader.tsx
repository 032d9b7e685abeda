import { StyleSheet, Text, View } from 'react-native';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { TEXT_DARK, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { Maybe } from '../../core/utils/maybe';
import type { NutrientEdge } from '../nutrientGroups';

const FAT = { text: '#FCA019', bubble: '#F6D600' };

const MACRO_CIRCLES = [
  { name: 'Carbohydrates', abbreviation: 'CARBS', text: THEME_GREEN, bubble: THEME_GREEN },
  { name: 'Fat', abbreviation: 'FAT', ...FAT },
  { name: 'Protein', abbreviation: 'PROTEIN', text: '#2A8DC0', bubble: '#2A8DC0' },
];

type Props = {
  nutrients: readonly NutrientEdge[];
  kcal?: Maybe<number>;
  headerSubtitle?: string;
};

/** Shows the calories, and the shares of carbohydrates, fat and protein. */
export function DetailedNutritionHeader({
  nutrients,
  kcal,
  headerSubtitle = 'PER SERVING',
}: Props) {
  const { isWideScreen } = useScreenWidth();
  const circles = MACRO_CIRCLES.map(circle => ({
    ...circle,
    known: nutrients.find(({ node }) => node.nutrient?.name === circle.name)?.node,
  }));
  const total = circles.reduce((sum, { known }) => sum + (known?.value ?? 0), 0);
  if (total === 0) return null;
  return (
    <View style={[styles.row, isWideScreen && styles.wideRow]}>
      <View style={!isWideScreen && styles.calories}>
        {!!kcal && (
          <>
            <Text style={styles.kcal}>
              {kcal}
              <Text style={styles.unit}> kcal</Text>
            </Text>
            <Text style={styles.subtitle}>{headerSubtitle}</Text>
          </>
        )}
      </View>
      <View style={[styles.circles, isWideScreen && styles.wideRow]}>
        {circles.map(({ name, abbreviation, known, text, bubble }) => {
          const own = name === 'Fat' ? undefined : known?.nutrient?.color;
          const share = known && `${Math.round(((known.value ?? 0) / total) * 100)}%`;
          return (
            <View key={name} style={styles.circle}>
              <View style={styles.bubble}>
                <View style={[styles.ground, { backgroundColor: own ?? bubble }]} />
                <Text style={[styles.share, { color: own ?? text }]}>{share ?? '0g'}</Text>
              </View>
              <Text style={[styles.abbreviation, { color: own ?? text }]}>{abbreviation}</Text>
            </View>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 10,
    paddingVertical: 15,
  },
  wideRow: { gap: 40 },
  calories: { flex: 1, minWidth: 'auto' },
  kcal: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 28 },
  unit: { fontSize: 14 },
  subtitle: { ...TEXTS.group, letterSpacing: 0.4 },
  circles: { flexDirection: 'row', gap: 10 },
  circle: { alignItems: 'center', gap: 5 },
  bubble: { alignItems: 'center', height: 32, justifyContent: 'center', width: 56 },
  ground: { ...StyleSheet.absoluteFill, borderRadius: 16, opacity: 0.1 },
  share: { fontFamily: 'Lato-Black', fontSize: 14 },
  abbreviation: { fontFamily: 'Lato-Black', fontSize: 10, letterSpacing: 0.3 },
});
