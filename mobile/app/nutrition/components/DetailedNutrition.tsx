import { useMemo, useState } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { PressableIfUseful } from '../../components/buttons/PressableIfUseful';
import { getIsExpandedIcon } from '../../components/lists/expandedIcon';
import { LINE_GRAY, TEXT_DARK, TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { Maybe } from '../../core/utils/maybe';
import {
  formatNutrient,
  getDailyFraction,
  type NutrientEdge,
  type NutrientGroup,
  type NutrientLine,
  setMacros,
} from '../nutrientGroups';
import { DetailedNutritionHeader } from './DetailedNutritionHeader';

const GRAY = '#666666';
const MUCH_TOO_MUCH = 150;
/** These groups contain different substances, so a sum would mean nothing. */
const WITHOUT_VALUE = new Set(['Vitamins', 'Minerals']);

type ValueProps = { line: NutrientLine; color?: Maybe<string>; warns?: boolean };

/** Shows the amount of a nutrient, and its share of the daily value. */
function Value({ line, color, warns }: ValueProps) {
  const fraction = getDailyFraction(line);
  const percent = Math.round(fraction * 100);
  const width = `${Math.min(fraction, 1) * 100}%` as const;
  return (
    <>
      <Text style={styles.amount}>{formatNutrient(line)}</Text>
      <View style={styles.day}>
        {line.value !== 0 && (
          <>
            <View style={styles.track}>
              <View style={[styles.bar, { backgroundColor: color ?? GRAY, width }]} />
            </View>
            <Text style={styles.percent}>{`${percent}%`}</Text>
          </>
        )}
      </View>
      <View style={styles.warningSlot}>
        {warns && percent > MUCH_TOO_MUCH && (
          <View style={styles.warning}>
            <Text style={styles.warningMark}>!</Text>
          </View>
        )}
      </View>
    </>
  );
}

const InnerLine = ({ line, indent }: { line: NutrientLine; indent: number }) => (
  <View style={[styles.innerLine, { paddingLeft: indent }]}>
    <Text style={styles.innerName}>{line.nutrient.name}</Text>
    <Value line={line} warns />
  </View>
);

function Nutrient({ group }: { group: NutrientGroup }) {
  const [isExpanded, setExpanded] = useState(false);
  const { nutrient, items } = group;
  const canExpand = items.length > 0;
  return (
    <TouchableOpacity
      accessibilityRole={canExpand ? 'button' : undefined}
      activeOpacity={0.8}
      aria-expanded={canExpand ? isExpanded : undefined}
      disabled={!canExpand}
      onPress={() => setExpanded(!isExpanded)}
      style={styles.group}
    >
      <View style={styles.line}>
        <Text style={styles.name}>{nutrient.name}</Text>
        {!WITHOUT_VALUE.has(nutrient.name) && <Value color={nutrient.color} line={group} />}
        <View style={styles.arrow}>
          {canExpand && getIsExpandedIcon(isExpanded, TEXT_DARK, 25)}
        </View>
      </View>
      {isExpanded &&
        items.map(({ children, ...item }) => (
          <View key={item.nutrient.id}>
            <InnerLine indent={15} line={item} />
            {children.map(child => (
              <InnerLine indent={30} key={child.nutrient.id} line={child} />
            ))}
          </View>
        ))}
    </TouchableOpacity>
  );
}

type Props = {
  nutrients: readonly NutrientEdge[];
  title?: string;
  headerSubtitle?: string;
  kcal?: Maybe<number>;
  rightTitle?: string;
  rightSubtitle?: string;
  rightOnPress?: () => void;
  topBorder?: boolean;
  bottomBorder?: boolean;
};

/** Shows the nutrients of one serving. */
export function DetailedNutrition({
  nutrients,
  title = 'Nutrition',
  headerSubtitle,
  kcal,
  rightTitle,
  rightSubtitle,
  rightOnPress,
  topBorder,
  bottomBorder,
}: Props) {
  const groups = useMemo(() => setMacros(nutrients), [nutrients]);
  if (groups.length === 0) return null;
  return (
    <View style={[styles.card, topBorder && styles.topBorder, bottomBorder && styles.bottomBorder]}>
      <View style={styles.titleRow}>
        <View style={styles.titles}>
          <Text accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
          <Text style={styles.small}>BETA</Text>
        </View>
        {!!rightTitle && (
          <PressableIfUseful onPress={rightOnPress} style={styles.right}>
            <Text style={styles.rightTitle}>{rightTitle}</Text>
            {!!rightSubtitle && <Text style={styles.small}>{rightSubtitle}</Text>}
          </PressableIfUseful>
        )}
      </View>
      <DetailedNutritionHeader headerSubtitle={headerSubtitle} kcal={kcal} nutrients={nutrients} />
      {groups.map(group => (
        <Nutrient group={group} key={group.nutrient.id} />
      ))}
      <Text style={styles.disclaimer}>
        *Current daily values are based on a standard 2,000 calorie diet. Nutrition values are
        calculated using the USDA nutrient database and may be inaccurate.
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { backgroundColor: 'white', padding: 20 },
  topBorder: { borderTopColor: LINE_GRAY, borderTopWidth: 5 },
  bottomBorder: { borderBottomColor: LINE_GRAY, borderBottomWidth: 5 },
  titleRow: { flexDirection: 'row' },
  titles: { flex: 1, gap: 2 },
  title: TEXTS.title,
  small: { ...TEXTS.group, letterSpacing: 0.4 },
  right: { alignItems: 'flex-end', gap: 2 },
  rightTitle: { ...TEXTS.label, lineHeight: 24 },
  group: { borderTopColor: LINE_GRAY, borderTopWidth: 1, paddingVertical: 8 },
  line: { alignItems: 'center', flexDirection: 'row', minHeight: 32 },
  name: { ...TEXTS.name, flex: 1 },
  innerLine: { alignItems: 'center', flexDirection: 'row', minHeight: 32, paddingRight: 25 },
  innerName: { ...TEXTS.small, flex: 1 },
  amount: { ...TEXTS.small, marginHorizontal: 8 },
  day: { alignItems: 'center', flexDirection: 'row', gap: 8, width: 92 },
  track: { backgroundColor: LINE_GRAY, borderRadius: 3, flex: 1, height: 6, overflow: 'hidden' },
  bar: { borderRadius: 3, height: 6 },
  percent: { ...TEXTS.group, minWidth: 34 },
  warningSlot: { alignItems: 'center', width: 20 },
  warning: {
    alignItems: 'center',
    backgroundColor: '#FD8E1F',
    borderRadius: 8,
    height: 16,
    justifyContent: 'center',
    width: 16,
  },
  warningMark: TEXTS.mark,
  arrow: { alignItems: 'flex-end', width: 25 },
  disclaimer: {
    color: TEXT_SOFT,
    fontFamily: 'Lato',
    fontSize: 11,
    lineHeight: 16,
    paddingTop: 15,
  },
});
