import type { ReactNode } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { Loading } from '../../components/waiting/Loading';
import { THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

const PERIODS = ['1w', '1m', '6m', '1y', 'all'] as const;
type Period = (typeof PERIODS)[number];
export const FIRST_PERIOD: Period = '6m';

/** The padding on the left and on the right. */
export const CARD_PADDING = 20;

type Props = {
  title: string;
  period: Period;
  onChangePeriod: (period: Period) => void;
  loading: boolean;
  /** Nothing was spent in this period. */
  empty: boolean;
  children?: ReactNode;
};

const Chip = ({
  period,
  isCurrent,
  onPress,
}: {
  period: Period;
  isCurrent: boolean;
  onPress: () => void;
}) => (
  <TouchableOpacity
    accessibilityRole="button"
    aria-pressed={isCurrent}
    hitSlop={6}
    onPress={onPress}
    style={[styles.chip, isCurrent && styles.currentChip]}
  >
    <Text style={[styles.chipText, isCurrent && styles.currentText]}>{period.toUpperCase()}</Text>
  </TouchableOpacity>
);

/** A card with a spending chart, and the periods to choose from. */
export const SpendCard = ({ title, period, onChangePeriod, loading, empty, children }: Props) => (
  <View style={styles.card}>
    <Text accessibilityRole="header" style={styles.title}>
      {title}
    </Text>
    <View style={styles.chips}>
      {PERIODS.map(each => (
        <Chip
          isCurrent={each === period}
          key={each}
          onPress={() => onChangePeriod(each)}
          period={each}
        />
      ))}
    </View>
    {loading ? (
      <View style={styles.rest}>
        <Loading />
      </View>
    ) : empty ? (
      <View style={styles.rest}>
        <Text style={styles.nothing}>There is no data for this time period</Text>
      </View>
    ) : (
      children
    )}
  </View>
);

const styles = StyleSheet.create({
  card: { flex: 1, paddingHorizontal: CARD_PADDING, paddingTop: 10 },
  title: TEXTS.title,
  chips: { flexDirection: 'row', justifyContent: 'space-between', paddingVertical: 14 },
  chip: {
    alignItems: 'center',
    borderColor: THEME_GREEN,
    borderRadius: 14,
    borderWidth: 1.5,
    minWidth: 52,
    paddingVertical: 5,
  },
  currentChip: { backgroundColor: THEME_GREEN },
  chipText: TEXTS.action,
  currentText: { color: 'white' },
  rest: { alignItems: 'center', height: 340, justifyContent: 'center' },
  nothing: TEXTS.note,
});
