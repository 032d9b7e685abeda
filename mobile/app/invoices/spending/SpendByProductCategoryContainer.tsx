import { useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { startOnboardingStep } from '../../core/actions/onboardingActions';
import { track } from '../../core/analytics/track';
import { getOnboardingStatus } from '../../core/onboarding/onboardingSteps';
import { TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { useUser } from '../../core/user/useUser';
import { numberWithCommas } from '../../core/utils/numbers';
import { useSpendByProductCategory } from '../catalog/useSpending';
import { spentIn } from './entries';
import { Ring } from './Ring';
import { FIRST_PERIOD, SpendCard } from './SpendCard';

type CategoryEntry = { total: number; hex_color: string; category_name: string };

const RING_SIZE = 220;

function Invitation() {
  const dispatch = useDispatch();
  const connect = () => {
    track('BANNER_PRESSED', { name: 'SpendByCategory' });
    dispatch(startOnboardingStep('STORES_REQUESTED', { cameFromProfile: true }));
  };
  return (
    <View style={styles.invitation}>
      <Text accessibilityRole="header" style={styles.title}>
        Spend By Category
      </Text>
      <Image
        accessible={false}
        resizeMode="contain"
        source={require('../../../assets/images/AnalyzeSpending.png')}
        style={styles.picture}
      />
      <ThemeButton onPress={connect} text="Connect My Stores" />
    </View>
  );
}

export function SpendByProductCategoryContainer() {
  const [period, setPeriod] = useState(FIRST_PERIOD);
  const { data } = useSpendByProductCategory(period);
  const spend = data?.spendByProductCategory;
  const entries = spentIn<CategoryEntry>(spend?.data);
  const hasStores = getOnboardingStatus(useUser()?.onboardingstepSet?.edges).storeConnection;
  // If something was spent in another period, the user needs the buttons to choose that one.
  if (spend && !spend.valid && !hasStores) return <Invitation />;

  return (
    <SpendCard
      empty={entries.length === 0}
      loading={!spend}
      onChangePeriod={setPeriod}
      period={period}
      title="Spend By Category"
    >
      <View style={styles.ring}>
        <Ring
          size={RING_SIZE}
          slices={entries.map(({ total, hex_color }) => ({ total, color: hex_color }))}
        />
        <View style={styles.middle}>
          <Text style={styles.sum}>${numberWithCommas(Math.round(spend?.totalSpend ?? 0))}</Text>
          <Text style={styles.word}>Total</Text>
        </View>
      </View>
      <View style={styles.legend}>
        {entries.map(({ category_name, hex_color, total }) => (
          <View key={category_name} style={styles.entry}>
            <View style={[styles.dot, { backgroundColor: hex_color }]} />
            <Text style={styles.name}>{category_name}</Text>
            <Text style={styles.amount}>${Math.round(total)}</Text>
          </View>
        ))}
      </View>
    </SpendCard>
  );
}

const styles = StyleSheet.create({
  invitation: { alignItems: 'center', flex: 1, gap: 10, paddingHorizontal: 20, paddingTop: 10 },
  picture: { height: 300, width: '100%' },
  title: { ...TEXTS.title, alignSelf: 'flex-start' },
  ring: { alignItems: 'center', justifyContent: 'center' },
  middle: { alignItems: 'center', position: 'absolute' },
  sum: TEXTS.page,
  word: TEXTS.detail,
  legend: {
    alignSelf: 'center',
    columnGap: 10,
    flexDirection: 'row',
    flexWrap: 'wrap',
    marginTop: 6,
    maxWidth: 440,
    rowGap: 3,
    width: '100%',
  },
  entry: { alignItems: 'center', flexDirection: 'row', gap: 4, width: '48%' },
  dot: { borderRadius: 5, height: 10, width: 10 },
  name: { color: TEXT_DARK, flex: 1, fontFamily: 'Lato', fontSize: 12, lineHeight: 16 },
  amount: { ...TEXTS.detail, lineHeight: 16 },
});
