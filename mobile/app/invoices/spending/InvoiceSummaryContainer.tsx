import { StyleSheet, Text, View } from 'react-native';
import Svg, { Circle, Defs, Line, LinearGradient, Path, Stop } from 'react-native-svg';
import { GREEN_TEXT, LINE_GRAY, TEXT_DARK, TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { numberWithCommas } from '../../core/utils/numbers';
import { useInvoiceSummary } from '../catalog/useSpending';
import { entriesIn } from './entries';
import { CARD_PADDING } from './SpendCard';

type MonthEntry = { total: number; month: string };

const HEIGHT = 300;
const AXIS_WIDTH = 48;
const ROOM_ABOVE = 100;
/** The size of a month's dot; a month without spending has it on the lowest line. */
const DOT_SIZE = 6;
const TICKS = 5;
/** Half the width of a month's label. */
const EDGE = 14;

/** Returns round numbers from 0 upwards for the axis, about as many as requested. */
function ticksTo(top: number) {
  const rough = top / TICKS;
  const power = 10 ** Math.floor(Math.log10(rough));
  const step =
    [1, 2, 5, 10].map(factor => factor * power).find(value => value > rough / 1.4) ?? rough;
  return Array.from({ length: Math.floor(top / step) + 1 }, (_, index) => index * step);
}

type CurveProps = {
  width: number;
  points: readonly (readonly [x: number, y: number])[];
  /** The heights of the horizontal lines. */
  levels: readonly number[];
};

const Curve = ({ width, points, levels }: CurveProps) => (
  <Svg height={HEIGHT + DOT_SIZE} width={width}>
    <Defs>
      <LinearGradient id="spend" x1="0" x2="1" y1="0" y2="0">
        <Stop offset="0" stopColor={GREEN_TEXT} />
        <Stop offset="1" stopColor="#2A5FD0" />
      </LinearGradient>
    </Defs>
    {levels.map(y => (
      <Line key={y} stroke={LINE_GRAY} x1={0} x2={width} y1={y} y2={y} />
    ))}
    <Path
      d={`M${points.map(point => point.join(' ')).join(' L')}`}
      fill="none"
      stroke="url(#spend)"
      strokeLinejoin="round"
      strokeWidth={3}
    />
    {points.map(([x, y]) => (
      <Circle cx={x} cy={y} fill="white" key={x} r={4} stroke={GREEN_TEXT} strokeWidth={2.5} />
    ))}
  </Svg>
);

/** Shows a chart of the household's spending per month. */
export function InvoiceSummaryContainer({ width: cardWidth }: { width: number }) {
  const { data } = useInvoiceSummary();
  const months = entriesIn<MonthEntry>(data?.invoiceSummary?.data);
  if (months.length === 0) return null;

  const width = cardWidth - 2 * CARD_PADDING - AXIS_WIDTH;
  const top = Math.round(Math.max(...months.map(({ total }) => total)) + ROOM_ABOVE);
  const left = (index: number) =>
    EDGE + (index / Math.max(months.length - 1, 1)) * (width - 2 * EDGE);
  const height = (total: number) => HEIGHT - (total / top) * HEIGHT;
  const points = months.map(({ total }, index) => [left(index), height(total)] as const);

  return (
    <View style={styles.card}>
      <View style={styles.header}>
        <Text accessibilityRole="header" style={styles.title}>
          Monthly Spend
        </Text>
        <Text style={styles.average}>
          Average ${Math.round(data?.invoiceSummary?.averageSpend ?? 0)}
        </Text>
      </View>
      <View style={styles.chart}>
        <View style={styles.axis}>
          {ticksTo(top).map(value => (
            <Text key={value} style={[styles.tick, { top: height(value) - 8 }]}>
              ${numberWithCommas(value)}
            </Text>
          ))}
        </View>
        <View>
          <Curve levels={ticksTo(top).map(height)} points={points} width={width} />
          {months.map(({ month }, index) => (
            <Text key={month} style={[styles.month, { left: left(index) - 20 }]}>
              {month}
            </Text>
          ))}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flex: 1, paddingHorizontal: CARD_PADDING, paddingTop: 10 },
  header: { alignItems: 'baseline', flexDirection: 'row', justifyContent: 'space-between' },
  title: TEXTS.title,
  average: { ...TEXTS.label, color: TEXT_SOFT },
  chart: { flexDirection: 'row', height: HEIGHT + 40, marginTop: 30 },
  axis: { width: AXIS_WIDTH },
  tick: { color: TEXT_SOFT, fontFamily: 'Lato', fontSize: 11, position: 'absolute' },
  month: {
    color: TEXT_DARK,
    fontFamily: 'Lato-Bold',
    fontSize: 12,
    position: 'absolute',
    textAlign: 'center',
    top: HEIGHT + 12,
    width: 40,
  },
});
