import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { useNotificationPermission } from '../../accounts/components/withEnableNotifications';
import LoadingSwiper from '../../components/common/LoadingSwiper';
import {
  ThemeButton,
  ThemeButtonOutline,
  ThemeButtonText,
} from '../../components/common/ThemeButton';
import { openOptionsModal } from '../../core/actions/modalActions';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { showFailure } from '../../core/toast/failures';
import { useStoreConnections } from '../../retailers/catalog/withStoreConnections';
import { SUPPORTED_STORES } from '../../retailers/supportedStores';
import { completeTrip } from '../../shopping/trip/trip';
import { ConnectingOutcome } from '../components/ConnectingOutcome';
import { ConnectingStoreLoading } from '../components/ConnectingStoreLoading';
import { StoreImportSource } from '../components/StoreImportSource';
import { connectingStatusOf } from '../connectingStatus';
import { promptEnableBackgroundFetchIfDisabled } from '../promptEnableBackgroundFetch';
import {
  type Connection,
  type WithPromptReviewOrders,
  withPromptReviewOrdersFromWebview,
} from '../withPromptReviewOrdersFromWebview';

const LONGEST_CHECK_MS = 60_000;

const slidesFor = (storeName: string) => [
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

/** Follows a sign-in at a retailer until the back end has tried it, and says what happens next. */
function ConnectingStore({
  navigation,
  route,
  purchaseIdsToReview,
  waitingForOrdersToReview,
  getRecentInvoicePurchaseIds,
}: Screen & Connection & WithPromptReviewOrders) {
  const { params } = route;
  const { store, storeConnectionId, importingFromShoppingList, onStoreConnected } = params;
  const storeName = store.name ?? '';
  const dispatch = useDispatch();
  const { notificationsEnabled, onRequestNotifications } = useNotificationPermission();
  const { usersStoreConnections } = useStoreConnections('network-only');
  const [isOverdue, setIsOverdue] = useState(false);
  const [canSkip, setCanSkip] = useState(false);
  const isFinished = useRef(false);

  const connection = usersStoreConnections?.edges.find(({ node }) => node.id === storeConnectionId);
  const known = connectingStatusOf(connection?.node.credentialsStatusForCurrentDevice);
  const status = known ?? (isOverdue ? 'WAITING' : undefined);
  const isForCart = !!params.cartTransfer && !!onStoreConnected;

  useEffect(() => {
    const timer = setTimeout(setIsOverdue, LONGEST_CHECK_MS, true);
    return () => clearTimeout(timer);
  }, []);

  useEffect(() => {
    if (status !== 'VERIFIED' || isFinished.current) return;
    isFinished.current = true;
    if (isForCart) onStoreConnected();
    else if (importingFromShoppingList) completeTrip(store.id).catch(showFailure);
  });

  const review = (purchaseIds: readonly string[]) =>
    navigation.replace('ImportPurchasesContainer', {
      store,
      purchaseIds: [...purchaseIds],
      hideTabNav: true,
    });

  async function onContinue() {
    if (isForCart) return onStoreConnected();
    const purchaseIds = purchaseIdsToReview ?? (await getRecentInvoicePurchaseIds());
    if (purchaseIds?.length) return review(purchaseIds);
    promptEnableBackgroundFetchIfDisabled(store);
    navigation.goBack();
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
      dispatch(openOptionsModal({ content: <ImportPurchasesOptionsModal /> }));
    }
    await onContinue();
  }

  const renderNotifyButtons = (text: string) =>
    notificationsEnabled ? (
      <ThemeButton onPress={onContinue} text="Continue" wide />
    ) : (
      <>
        <ThemeButton onPress={askAndContinue} text={text} wide />
        <ThemeButtonText onPress={onContinue} text="Continue without notifications" />
      </>
    );

  const connected = () => {
    const isReadHere = !!store.nativeWebviewConnectEnabled && SUPPORTED_STORES[storeName];
    const laterText =
      'Recent purchases are being imported into your pantry and new purchases will import into Larderix within 24 hours';
    const text = purchaseIdsToReview
      ? 'Review your recent purchases to import them to your pantry on the next screen'
      : 'New purchases will automatically import into Larderix in the future';
    return (
      <ConnectingOutcome
        mark="good"
        text={isReadHere ? text : laterText}
        title={`${storeName} Connected!`}
      >
        <StoreImportSource store={store} />
        {renderNotifyButtons('Notify me when purchases are imported')}
      </ConnectingOutcome>
    );
  };

  const refused = () => {
    const isCaptcha = status === 'CAPTCHA_ERROR';
    return (
      <ConnectingOutcome
        mark="bad"
        text={
          isCaptcha
            ? 'Please tap below to resolve the Captcha on the website'
            : 'Please make sure you have the right email and password and try connecting again'
        }
        title={isCaptcha ? 'Encountered Captcha' : 'Invalid credentials...'}
      >
        <ThemeButton
          onPress={() =>
            navigation.replace('ConnectStoreContainer', { ...params, updatingCredentials: true })
          }
          text={isCaptcha ? 'Resolve Captcha' : 'Update credentials'}
          wide
        />
        <ThemeButtonText
          onPress={continueWithAnotherStore}
          text={
            importingFromShoppingList
              ? 'Import without connecting to store'
              : 'Continue with another store'
          }
        />
      </ConnectingOutcome>
    );
  };

  // Orders read from the retailer's own page prove that the sign-in works, even if the status doesn't say so yet.
  const hasOrders = !!purchaseIdsToReview && !!params.orderIdsFromWebView?.length;
  if (!waitingForOrdersToReview) {
    if (status === 'VERIFIED' || (status && hasOrders)) return connected();
    if (status === 'CREDENTIALS_ERROR' || status === 'CAPTCHA_ERROR') return refused();
    if (status === 'WAITING') {
      return (
        <ConnectingOutcome
          mark="waiting"
          text={`${storeName} is taking longer than usual to respond. We will keep checking your account and email you if there is a problem.`}
          title={`Waiting on ${storeName}`}
        >
          {renderNotifyButtons('Notify me if connection succeeds or fails')}
        </ConnectingOutcome>
      );
    }
  }

  const slides = slidesFor(storeName);
  return (
    <LoadingSwiper
      headerBody={
        <View style={styles.progress}>
          <ConnectingStoreLoading store={store} />
          <Text style={styles.text}>Connecting to {storeName}...</Text>
          {canSkip && (
            <ThemeButtonOutline onPress={askAndContinue} text="Skip and notify me of the result" />
          )}
        </View>
      }
      items={slides}
      noRerender={!canSkip}
      onIndexChanged={(index: number) => index === slides.length - 1 && setCanSkip(true)}
    />
  );
}

const WithReview = withPromptReviewOrdersFromWebview(ConnectingStore);

export default function ConnectingStoreContainer(props: Screen) {
  const { store, storeConnectionId = '', orderIdsFromWebView } = props.route.params;
  return (
    <View style={styles.screen}>
      <WithReview
        {...props}
        orderIdsFromWebView={orderIdsFromWebView}
        store={store}
        storeConnectionId={storeConnectionId}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  progress: { alignItems: 'center', gap: 10, paddingTop: 30 },
  text: { color: '#2B3A55', fontFamily: 'Lato-Black', fontSize: 17 },
});
