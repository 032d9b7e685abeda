import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useNotificationPermission } from '../../accounts/useNotificationPermission';
import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { useHasPassed } from '../../components/hooks/useHasPassed';
import { LoadingSwiper, type Slide } from '../../components/waiting/LoadingSwiper';
import { logError } from '../../core/logging/log';
import { closeScreen } from '../../core/navigation/closeScreen';
import { isScreenOpen } from '../../core/navigation/navigationState';
import type { HeldStore, ScreenProps } from '../../core/navigation/routeParams';
import { openSheet } from '../../core/sheets';
import { useStoreConnections } from '../../retailers/catalog/useStoreConnections';
import { completeTrip } from '../../shoppingList/trip';
import { ConnectingStoreLoading } from '../components/ConnectingStoreLoading';
import { Connected, Refused, StillWaiting } from '../components/SignInOutcomes';
import { connectingStatusOf } from '../connectingStatus';
import { promptEnableBackgroundFetchIfDisabled } from '../promptEnableBackgroundFetch';
import { useOrdersToReview } from '../useOrdersToReview';

const LONGEST_CHECK_MS = 60_000;

const slidesFor = (storeName: string): Slide[] => [
  { icon: '🤝', text: `One moment while we verify your credentials with ${storeName}` },
  { icon: '🥑', text: 'Your purchases will download into your Larderix Pantry' },
  {
    icon: '🥘',
    text: 'Toggle “Cook Now” to see recipes that use ingredients in your Pantry ',
  },
  { icon: '💰', text: 'Save money with real-time pricing from your connected stores' },
  { icon: '🛒', text: 'Add recipes to your shopping cart and order groceries' },
  {
    icon: '⌛️',
    text: 'Sorry this is taking a while, it should finish within 30 seconds from now',
  },
];

type Screen = ScreenProps<'ConnectingStoreContainer'>;

/** Returns the outcome of the sign-in, or undefined while the back end is still trying it. */
function useSignInStatus(storeConnectionId?: string) {
  const { usersStoreConnections } = useStoreConnections('network-only');
  const isOverdue = useHasPassed(LONGEST_CHECK_MS);
  const connection = usersStoreConnections?.edges.find(({ node }) => node.id === storeConnectionId);
  const known = connectingStatusOf(connection?.node.credentialsStatusForCurrentDevice);
  return known ?? (isOverdue ? 'WAITING' : undefined);
}

type WaitingProps = { store: HeldStore; onSkip: () => void };

/** Explains what the connection is good for. After the last explanation, the user may go on. */
function Waiting({ store, onSkip }: WaitingProps) {
  const [canSkip, setCanSkip] = useState(false);
  const slides = slidesFor(store.name ?? '');
  return (
    <LoadingSwiper
      headerBody={
        <>
          <View style={styles.progress}>
            <ConnectingStoreLoading store={store} />
            <Text style={styles.text}>Connecting to {store.name ?? ''}...</Text>
          </View>
          {canSkip && (
            <View style={styles.skip}>
              <ThemeButtonOutline onPress={onSkip} text="Skip and notify me of the result" />
            </View>
          )}
        </>
      }
      items={slides}
      noRerender={!canSkip}
      onIndexChanged={(index: number) => index === slides.length - 1 && setCanSkip(true)}
    />
  );
}

/** Follows a sign-in at a retailer until the back end has tried it, and says what happens next. */
function ConnectingStore({ navigation, route }: Screen) {
  const { params } = route;
  const { store, importingFromShoppingList, onStoreConnected } = params;
  const { notificationsEnabled, onRequestNotifications } = useNotificationPermission();
  const status = useSignInStatus(params.storeConnectionId);
  const { purchaseIdsToReview, waitingForOrdersToReview, getRecentInvoicePurchaseIds } =
    useOrdersToReview({ ...params, storeConnectionId: params.storeConnectionId ?? '' });
  const isFinished = useRef(false);
  const isForCart = !!params.cartTransfer && !!onStoreConnected;

  useEffect(() => {
    if (status !== 'VERIFIED' || isFinished.current) return;
    isFinished.current = true;
    if (isForCart) onStoreConnected();
    else if (importingFromShoppingList) completeTrip(store.id);
  });

  async function onContinue() {
    if (isForCart) return onStoreConnected();
    const purchaseIds = purchaseIdsToReview ?? (await getRecentInvoicePurchaseIds());
    if (!isScreenOpen(route)) return;
    if (purchaseIds?.length) {
      return navigation.replace('ImportPurchasesContainer', {
        store,
        purchaseIds: [...purchaseIds],
        hideTabNav: true,
      });
    }
    promptEnableBackgroundFetchIfDisabled(store);
    closeScreen(route);
  }

  const askAndContinue = async () => {
    await onRequestNotifications().catch(logError);
    await onContinue();
  };

  async function continueWithAnotherStore() {
    if (importingFromShoppingList) {
      const { ImportPurchasesOptionsModal } = await import(
        '../components/ImportPurchasesOptionsModal'
      );
      openSheet(<ImportPurchasesOptionsModal />);
    }
    await onContinue();
  }

  // Orders read from the retailer's own page prove that the sign-in works, even if the status
  // doesn't say so yet.
  const hasOrders = !!purchaseIdsToReview && !!params.orderIdsFromWebView?.length;
  const nextStep = { notificationsEnabled, onContinue, askAndContinue };
  if (!waitingForOrdersToReview) {
    if (status === 'VERIFIED' || (status && hasOrders)) {
      return <Connected {...nextStep} canReview={!!purchaseIdsToReview} store={store} />;
    }
    if (status === 'CREDENTIALS_ERROR' || status === 'CAPTCHA_ERROR') {
      return (
        <Refused
          importingFromShoppingList={importingFromShoppingList}
          isCaptcha={status === 'CAPTCHA_ERROR'}
          onContinue={continueWithAnotherStore}
          onSignIn={() =>
            navigation.replace('ConnectStoreContainer', { ...params, updatingCredentials: true })
          }
        />
      );
    }
    if (status === 'WAITING') return <StillWaiting {...nextStep} store={store} />;
  }

  return <Waiting onSkip={askAndContinue} store={store} />;
}

export default (screen: Screen) => (
  <View style={styles.screen}>
    <ConnectingStore {...screen} />
  </View>
);

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  progress: { alignItems: 'center', gap: 10, paddingTop: 30 },
  // Above the dots of the slides.
  skip: { bottom: 72, left: 20, position: 'absolute', right: 20 },
  text: { color: '#2B3A55', fontFamily: 'Lato-Black', fontSize: 17 },
});
