import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { useKeyboardHeight } from '../../components/hooks/useKeyboardHeight';
import { useOnMount } from '../../components/hooks/useOnMount';
import { LoadingModal } from '../../components/sheets/LoadingModal';
import { Loading } from '../../components/waiting/Loading';
import { WebView } from '../../components/webPages/WebView';
import { track } from '../../core/analytics/track';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { VEIL } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { delay } from '../../core/utils/delay';
import { alert } from '../../platform/controls/alert';
import type { WebPageHandle } from '../../platform/controls/WebPage.types';
import { getProviderForStore } from '../../retailers/providers/getProviderForStore';
import { forgetSignIn } from '../../retailers/retailerSessions';
import { RememberPasswordQuestion } from '../components/RememberPasswordQuestion';
import { useFormerSession } from '../useFormerSession';
import { useWebViewLogin } from '../useWebViewLogin';
import { watchForSignIn } from '../watchForSignIn';

const SOON_MS = 300;

/** Covers the retailer's page while that goes on by itself. */
function LongWait({ onCancel }: { onCancel: () => void }) {
  const ask = () =>
    alert('', 'Are you sure you want to go back?', [
      { text: 'No, keep waiting', style: 'cancel' },
      { text: 'Yes, go back', onPress: onCancel },
    ]);
  return (
    <Pressable accessibilityRole="button" onPress={ask} style={styles.waiting}>
      <Loading style={styles.animation} />
      <Text style={styles.waitingText}>LOADING...THIS MIGHT TAKE A WHILE</Text>
      <Text style={[styles.waitingText, styles.hint]}>Tap to cancel</Text>
    </Pressable>
  );
}

type Screen = ScreenProps<'StoreLoginWebViewContainer'>;

function SignInPage({ mayRemember, ...props }: Screen & { mayRemember: boolean }) {
  const { navigation, route } = props;
  const { store, updatingCredentials: isUpdate } = route.params;
  const { provider, knownConnection, waitingFor, waitForPage, visit, hasFailed, checkLogin } =
    useWebViewLogin(props);
  const { logoutUrl, signOut, leaveLogoutPage } = useFormerSession(provider);
  const [isDone, setIsDone] = useState(!isUpdate);
  const [isChecking, setIsChecking] = useState(false);
  const webPage = useRef<WebPageHandle>(null);
  const { bottom } = useSafeAreaInsets();
  const keyboardHeight = useKeyboardHeight();
  const address = logoutUrl ?? store.loginUrl ?? '';

  /** Explains the sign-in, unless the user is still signed in at the retailer. */
  async function explainSignIn() {
    const hint = provider().getAlertInitialConnect();
    if (!hint) return;
    // Some retailers need many seconds to say no. By then the user would be typing.
    const isSignedIn = await Promise.race([provider().isUserLoggedInCookies(), delay(SOON_MS)]);
    if (!isSignedIn) alert('', hint);
  }

  useOnMount(() => {
    track(isUpdate ? 'STORE_LOGIN_WEBVIEW_UPDATE' : 'STORE_LOGIN_WEBVIEW_CONNECT', {
      store_name: store.name,
    });
    if (isUpdate) {
      alert('', `Update your ${store.name} credentials then tap the "Done" button at the bottom`);
      signOut(knownConnection).catch(logError);
    } else explainSignIn();
  });

  async function checkNow() {
    // Until the page's script has found the new sign-in, the former one would count. The script only
    // runs while a page loads.
    if (isUpdate && provider().hasCustomJsLoginTrigger()) return webPage.current?.reload();
    setIsChecking(true);
    const isSignedIn = await checkLogin();
    setIsChecking(false);
    if (isUpdate && isSignedIn === false) {
      ToastService.showToast(`Please, sign in to ${store.name} first.`);
    }
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: "Done" starts the check, with its script in the page
  useEffect(() => {
    if (isUpdate && isDone) checkNow();
  }, [isDone]);

  const page = watchForSignIn({
    provider: provider(),
    store,
    storeConnectionId: knownConnection?.id,
    mayRemember,
    isWatching: isDone,
    onSign: checkLogin,
    onWait: waitForPage,
  });
  const hasDoneButton = isUpdate || hasFailed || provider().hasNavigationStateChangeLoginTrigger();
  return (
    <View style={styles.screen}>
      <WebView
        {...page}
        getRef={handle => {
          webPage.current = handle;
        }}
        hideOptions
        key={`${visit} ${address}`}
        onLoadEnd={leaveLogoutPage}
        source={{ uri: address }}
      />
      {hasDoneButton && keyboardHeight === 0 && (
        <View style={[styles.done, { paddingBottom: bottom + 15 }]}>
          {isChecking ? (
            <Loading />
          ) : (
            <ThemeButton onPress={isDone ? checkNow : () => setIsDone(true)} text="Done" />
          )}
        </View>
      )}
      {waitingFor === 'connection' && <LoadingModal />}
      {waitingFor === 'page' && <LongWait onCancel={navigation.goBack} />}
    </View>
  );
}

/**
 * The retailer's own page, where the user signs in. The application only sees the password if it
 * must sign in again by itself later, and if the user agrees.
 */
export default function StoreLoginWebViewContainer(props: Screen) {
  const { store } = props.route.params;
  const [mayRemember, setMayRemember] = useState<boolean>();
  const isAsked = !!getProviderForStore({ store })?.hasCustomJsToInjectOnVisibleWebview();

  function answer(isAllowed: boolean) {
    if (!isAllowed) forgetSignIn(store).catch(logError);
    setMayRemember(isAllowed);
  }

  if (isAsked && mayRemember === undefined) {
    return <RememberPasswordQuestion onAnswer={answer} store={store} />;
  }
  return <SignInPage {...props} mayRemember={!!mayRemember} />;
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  done: {
    backgroundColor: 'rgba(255, 255, 255, 0.9)',
    bottom: 0,
    justifyContent: 'flex-end',
    left: 0,
    minHeight: 90,
    paddingHorizontal: 30,
    position: 'absolute',
    right: 0,
  },
  waiting: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    backgroundColor: VEIL,
    justifyContent: 'center',
  },
  animation: { flex: 0 },
  waitingText: { ...TEXTS.mark, lineHeight: 20 },
  hint: { opacity: 0.71 },
});
