import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { TEXT_DARK } from '../../core/theme/colors';
import { numberWithCommas } from '../../core/utils/format';
import { useSpendByStore } from '../catalog/withSpending';
import { spentIn } from './entries';
import { FIRST_PERIOD, SpendCard } from './SpendCard';

type StoreEntry = { total: number; hex_color: string; retailer_name: string };

const CHART_HEIGHT = 300;
/** The highest bar stays below the top. */
const ROOM_ABOVE = 1.07;

/** What the household spends at each retailer. */
export function SpendByStoreContainer() {
  const [period, setPeriod] = useState(FIRST_PERIOD);
  const { data } = useSpendByStore(period);
  const spend = data?.spendByStore;
  const entries = spentIn<StoreEntry>(spend?.data);
  const top = Math.round(Math.max(...entries.map(({ total }) => total)) * ROOM_ABOVE);
  return (
    <SpendCard
      empty={entries.length === 0}
      loading={!spend}
      onChangePeriod={setPeriod}
      period={period}
      title="Spend By Store"
    >
      <View style={styles.chart}>
        {entries.map(({ total, hex_color, retailer_name }) => (
          <View key={retailer_name} style={styles.column}>
            <Text style={styles.total}>${numberWithCommas(Math.round(total))}</Text>
            <View
              style={[
                styles.bar,
                { backgroundColor: hex_color, height: (total / top) * CHART_HEIGHT },
              ]}
            />
            <Text numberOfLines={1} style={styles.name}>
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
    gap: 10,
    height: CHART_HEIGHT + 60,
    justifyContent: 'center',
  },
  column: { alignItems: 'center', flex: 1, maxWidth: 90 },
  total: { color: TEXT_DARK, fontFamily: 'Lato', fontSize: 14, marginBottom: 10 },
  bar: { borderTopLeftRadius: 6, borderTopRightRadius: 6, minHeight: 2, width: '100%' },
  name: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 12, marginTop: 8 },
});
