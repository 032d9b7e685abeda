import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { startOnboardingStep } from '../../core/actions/onboardingActions';
import { NavigationService } from '../../core/navigation/navigationService';
import { getOnboardingStatus } from '../../core/onboarding/onboardingSteps';
import { TEXTS } from '../../core/theme/texts';
import { useUser } from '../../core/user/useUser';
import { ThemeButton } from './ThemeButton';

type Props = {
  /** Shown while no store is connected. */
  connectStoreText?: string;
  connectStoreTextButton?: string;
  /** Shown once purchases have been imported. */
  checkReceiptText?: string;
  checkReceiptTextButton?: string;
};

/**
 * Shown below a list of purchases. It opens the store connections, or the receipts if there are
 * any.
 */
export function ConnectedStoreButton({
  connectStoreText,
  connectStoreTextButton,
  checkReceiptText,
  checkReceiptTextButton,
}: Props) {
  const dispatch = useDispatch();
  const user = useUser();
  if (!user) return null;

  const { storeConnection, purchasesDownloaded } = getOnboardingStatus(
    user.onboardingstepSet?.edges,
  );
  if (storeConnection && !purchasesDownloaded) return null;
  const prompt = storeConnection
    ? {
        text: checkReceiptText,
        button: checkReceiptTextButton,
        open: () => NavigationService.navigate('InvoiceListContainer'),
      }
    : {
        text: connectStoreText,
        button: connectStoreTextButton,
        open: () => dispatch(startOnboardingStep('STORES_REQUESTED')),
      };
  return (
    <View style={styles.prompt}>
      <Text style={styles.text}>{prompt.text}</Text>
      <ThemeButton onPress={prompt.open} style={styles.button} text={prompt.button} />
    </View>
  );
}

const styles = StyleSheet.create({
  prompt: { margin: 15, marginBottom: 115 },
  text: { ...TEXTS.text, lineHeight: 22, textAlign: 'center' },
  button: { flexGrow: 0, marginTop: 20 },
});
