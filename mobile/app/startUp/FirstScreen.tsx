import {
  type ComponentType,
  startTransition,
  useCallback,
  useEffect,
  useLayoutEffect,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';
import WelcomeContainer from '../accounts/screens/WelcomeContainer';
import { TryAgain } from '../components/waiting/TryAgain';
import { logError } from '../core/logging/log';
import { closeSheet } from '../core/sheets';
import { getToken } from '../core/storage/sessionToken';
import { firstStore } from '../core/store/appStore';
import { FONTS, USUAL_FONTS } from '../core/theme/fonts';
import { WindowRoot } from '../platform/controls/WindowRoot';
import { afterPaint } from '../platform/screen/afterPaint';
import { screen } from '../platform/screen/screen';
import { downloadFonts, loadFonts } from '../platform/startUp/loadFonts';
import { otherTabs } from '../platform/startUp/otherTabs';
import { splashScreen } from '../platform/startUp/splashScreen';
import { signedInMark } from '../platform/storage/signedInMark';
import { FirstSheet } from './FirstSheet';

/** Long enough to see a button and press it. */
const FIRST_PRESS_MS = 1000;

/** Until the sheet has slid in. */
const SHEET_OPENS_MS = 300;

/**
 * Starting the application keeps a slow phone busy. So it waits until the first press has opened
 * its sheet, or until there was time for one. The code is downloaded meanwhile.
 */
const firstPressAnswered = () =>
  new Promise<void>(resolve => {
    const stopListening = firstStore.subscribe(() => {
      stopListening();
      afterPaint().then(() => setTimeout(resolve, SHEET_OPENS_MS));
    });
    setTimeout(resolve, FIRST_PRESS_MS);
  });

/**
 * On a slow line, the picture of the welcome screen would appear seconds later if the application
 * was downloaded at the same time. It waits no longer than this for a picture that doesn't come.
 */
const PICTURE_LOADS_MS = 2000;

/**
 * The application replaces this screen only after a press has ended, since the press would be lost
 * with its button.
 */
const PRESS_ENDS_MS = 50;

function usePress() {
  const [isPressed, setIsPressed] = useState(false);
  const begin = () => setIsPressed(true);
  const end = () => setTimeout(() => startTransition(() => setIsPressed(false)), PRESS_ENDS_MS);
  // A phone reports touches, and a browser also the mouse.
  const listeners = {
    onTouchStart: begin,
    onTouchEnd: end,
    onTouchCancel: end,
    onPointerDown: begin,
    onPointerUp: end,
    onPointerCancel: end,
  };
  return { isPressed, listeners };
}

/**
 * The root component. Users who aren't signed in see the welcome screen at once and can press its
 * buttons. The application begins with the same screen and replaces this one when it has loaded.
 */
export function FirstScreen() {
  const [shown, setShown] = useState<'nothing' | 'welcome' | 'failure'>(
    signedInMark.isMissing() ? 'welcome' : 'nothing',
  );
  const [Application, setApplication] = useState<ComponentType>();
  const [fonts] = useState(() => loadFonts(FONTS).catch(logError));
  const [picture] = useState(() => Promise.withResolvers<void>());
  const { isPressed, listeners } = usePress();

  const load = useCallback(async () => {
    const greetWhoIsSignedOut = async () => {
      const isSignedIn = !signedInMark.isMissing() && !!(await getToken().catch(logError));
      if (isSignedIn) return true;
      setShown('welcome');
      await firstPressAnswered();
      return false;
    };
    try {
      if (signedInMark.isMissing()) {
        setTimeout(picture.resolve, PICTURE_LOADS_MS);
        await picture.promise;
        await afterPaint();
      }
      await fonts;
      if (!signedInMark.isMissing()) downloadFonts(USUAL_FONTS);
      const [isSignedIn, { startApplication }] = await Promise.all([
        greetWhoIsSignedOut(),
        import('./application'),
      ]);
      const Loaded = await startApplication(isSignedIn);
      startTransition(() => setApplication(() => Loaded));
    } catch (error) {
      logError(error);
      setShown('failure');
      closeSheet();
    }
  }, [fonts, picture]);

  useLayoutEffect(() => {
    if (shown !== 'nothing') splashScreen.hide();
  }, [shown]);

  useEffect(() => {
    // Somebody may sign in or out in another tab while this one is still loading.
    otherTabs.beforeRestart(async () => {});
    load();
  }, [load]);

  if (Application && !isPressed) return <Application />;
  return (
    <WindowRoot {...listeners} style={[styles.screen, screen.frame]}>
      <View role="main" style={[styles.screen, screen.clip]}>
        {shown === 'welcome' && <WelcomeContainer onPictureShown={picture.resolve} />}
        {shown === 'failure' && <TryAgain onPress={load} />}
      </View>
      {shown === 'welcome' && <FirstSheet />}
    </WindowRoot>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
