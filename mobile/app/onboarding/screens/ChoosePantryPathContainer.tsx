import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { CloseOnBack } from '../../components/sheets/CloseOnBack';
import { completeOnboardingStep } from '../../core/actions/onboardingActions';
import { track } from '../../core/analytics/track';
import { navToTabs } from '../../core/navigation/navigationService';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { PathChoice } from '../components/PathChoice';

type Way = 'BarcodeScannerOnboarding' | 'ScanReceiptContainer' | 'SelectProductsOnboarding';

/** Lets a new household choose how to fill its pantry. */
export default function ChoosePantryPathContainer({
  navigation,
  route,
}: ScreenProps<'ChoosePantryPathContainer'>) {
  const dispatch = useDispatch();
  const { cameFromTabs, title, headerSubtitle, subtitle } = route.params ?? {};

  const leave = () => {
    if (cameFromTabs) navToTabs('PurchaseSearchContainer');
    else navigation.goBack();
  };

  const choose = (path: string, way: Way) => () => {
    track('CHOOSE_ONBOARDING_PATH', { path });
    navigation.navigate(way, { onboarding: true });
    dispatch(completeOnboardingStep('CHOOSE_ONBOARDING_PATH', { path }));
  };

  return (
    <View style={styles.screen}>
      <SimpleHeader goBack={leave} />
      {/* The tabs aren't below this screen, so the navigator can't go back to them. */}
      {cameFromTabs && <CloseOnBack onBack={leave} />}
      <PathChoice
        headerSubtitle={headerSubtitle}
        paths={[
          {
            picture: require('../../../assets/icons/onboarding/scan.png'),
            text: 'Use Barcode Scanner',
            subtitle: 'Recommended',
            subtitleGreen: true,
            onPress: choose('pantryScan', 'BarcodeScannerOnboarding'),
          },
          {
            picture: require('../../../assets/icons/onboarding/receipt.png'),
            text: 'Scan a store receipt',
            onPress: choose('pantryReceiptScan', 'ScanReceiptContainer'),
          },
          {
            picture: require('../../../assets/icons/onboarding/list.png'),
            text: 'Select ingredients from a list',
            onPress: choose('pantrySelectProducts', 'SelectProductsOnboarding'),
          },
        ]}
        subtitle={subtitle}
        title={title ?? 'How would you like to set up your pantry?'}
      />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
