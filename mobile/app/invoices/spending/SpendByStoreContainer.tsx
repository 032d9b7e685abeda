import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FAINT_GRAY, TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { numberWithCommas } from '../../core/utils/numbers';
import { useSpendByStore } from '../catalog/useSpending';
import { spentIn } from './entries';
import { CARD_PADDING, FIRST_PERIOD, SpendCard } from './SpendCard';

type StoreEntry = { total: number; hex_color: string; retailer_name: string };

const CHART_HEIGHT = 300;
/** Leaves some room above the highest bar. */
const ROOM_ABOVE = 1.07;
/** The smallest width for a bar with its amount and name. */
const LEAST_WIDTH = 55;
const OTHERS_COLOR = FAINT_GRAY;

/** Combines the stores that don't fit into one last bar. */
function fitInto(width: number, entries: StoreEntry[]) {
  const room = Math.floor(width / LEAST_WIDTH);
  if (entries.length <= room) return entries;
  const others = entries.slice(room - 1);
  const total = others.reduce((sum, entry) => sum + entry.total, 0);
  return [
    ...entries.slice(0, room - 1),
    { total, hex_color: OTHERS_COLOR, retailer_name: `${others.length} others` },
  ];
}

/** Shows the household's spending at each store. */
export function SpendByStoreContainer({ width }: { width: number }) {
  const [period, setPeriod] = useState(FIRST_PERIOD);
  const { data } = useSpendByStore(period);
  const spend = data?.spendByStore;
  const entries = spentIn<StoreEntry>(spend?.data);
  const bars = fitInto(width - 2 * CARD_PADDING, entries);
  const top = Math.round(Math.max(...bars.map(({ total }) => total)) * ROOM_ABOVE);
  return (
    <SpendCard
      empty={entries.length === 0}
      loading={!spend}
      onChangePeriod={setPeriod}
      period={period}
      title="Spend By Store"
    >
      <View style={styles.chart}>
        {bars.map(({ total, hex_color, retailer_name }) => (
          <View key={retailer_name} style={styles.column}>
            <Text style={styles.total}>${numberWithCommas(Math.round(total))}</Text>
            <View
              style={[
                styles.bar,
                { backgroundColor: hex_color, height: (total / top) * CHART_HEIGHT },
              ]}
            />
            <Text numberOfLines={2} style={styles.name}>
              {retailer_name}
            </Text>
          </View>
        ))}
      </View>
    </SpendCard>
  );
}

const styles = StyleSheet.create({
  chart: {
    alignItems: 'flex-end',
    flexDirection: 'row',
    height: CHART_HEIGHT + 70,
    justifyContent: 'center',
  },
  column: { alignItems: 'center', flex: 1, maxWidth: 100 },
  total: { ...TEXTS.small, marginBottom: 10 },
  bar: { borderTopLeftRadius: 6, borderTopRightRadius: 6, minHeight: 2, width: '80%' },
  name: {
    color: TEXT_DARK,
    fontFamily: 'Lato-Black',
    fontSize: 11,
    height: 30,
    lineHeight: 15,
    marginTop: 8,
    textAlign: 'center',
  },
});
