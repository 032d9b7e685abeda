import type { ComponentProps } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { startOnboardingStep } from '../../core/actions/onboardingActions';
import { getOnboardingStatus, ONBOARDING_STEPS } from '../../core/onboarding/onboardingSteps';
import { TEXTS } from '../../core/theme/texts';
import { type WithUserQuery, withUserQuery } from '../../core/user/withUser';
import { ThemeButton } from './ThemeButton';
import { type WithNavigation, withNavigation } from './withNavigation';

type Props = WithUserQuery &
  WithNavigation & {
    /** Shown while no store is connected. */
    connectStoreText?: string;
    connectStoreTextButton?: string;
    /** Shown once purchases have been imported. */
    checkReceiptText?: string;
    checkReceiptTextButton?: string;
  };

export function ConnectedStoreButtonPure({
  userQuery,
  navigation,
  connectStoreText,
  connectStoreTextButton,
  checkReceiptText,
  checkReceiptTextButton,
}: Props) {
  const dispatch = useDispatch();
  if (!userQuery.data) return null;

  const { storeConnection, purchasesDownloaded } = getOnboardingStatus(
    userQuery.data.me?.onboardingstepSet?.edges,
  );
  if (storeConnection && !purchasesDownloaded) return null;
  const prompt = storeConnection
    ? {
        text: checkReceiptText,
        button: checkReceiptTextButton,
        open: () => navigation.navigate('InvoiceListContainer'),
      }
    : {
        text: connectStoreText,
        button: connectStoreTextButton,
        open: () => dispatch(startOnboardingStep(ONBOARDING_STEPS.STORES_REQUESTED)),
      };
  return (
    <View style={styles.prompt}>
      <Text style={styles.text}>{prompt.text}</Text>
      <ThemeButton onPress={prompt.open} style={styles.button} text={prompt.button} />
    </View>
  );
}

/**
 * Shown below a list of purchases. It opens the store connections, or the receipts if there are
 * any.
 */
export const ConnectedStoreButton = withNavigation(withUserQuery(ConnectedStoreButtonPure));

/** For lists that need a function for their footer. */
export const get = (props: ComponentProps<typeof ConnectedStoreButton>) => (
  <ConnectedStoreButton {...props} />
);

const styles = StyleSheet.create({
  prompt: { margin: 15, marginBottom: 115 },
  text: { ...TEXTS.text, lineHeight: 22 },
  button: { flexGrow: 0, marginTop: 20 },
});
