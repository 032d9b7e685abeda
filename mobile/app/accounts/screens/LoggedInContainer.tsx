import { useEffect, useRef, useState } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { Loading } from '../../components/waiting/Loading';
import {
  changeLoginState,
  SAD_TOAST_ERROR_TYPE,
  sadToastShown,
} from '../../core/actions/sessionActions';
import { logError } from '../../core/logging/log';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { useUserQuery } from '../../core/user/useUser';
import { splashScreen } from '../../platform/startUp/splashScreen';
import { startSession } from '../startSession';

const PATIENCE_MS = 10_000;

const TextButton = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <TouchableOpacity accessibilityRole="button" onPress={onPress} style={styles.textButton}>
    <Text style={styles.textButtonText}>{text}</Text>
  </TouchableOpacity>
);

type FailureProps = {
  onTryAgain: () => void;
  /** Guests can't, because they would never get back into their household. */
  canLogOut: boolean;
  canPlay: boolean;
};

function StartFailure({ onTryAgain, canLogOut, canPlay }: FailureProps) {
  const dispatch = useDispatch();
  return (
    <View style={styles.error}>
      <Image
        accessible={false}
        resizeMode="cover"
        source={require('../../../assets/images/error-general.jpg')}
        style={styles.background}
      />
      <View style={styles.message}>
        <Text accessibilityRole="header" style={styles.title}>
          Whoops
        </Text>
        <Text style={styles.explanation}>
          Something went wrong... please check if you're connected to the internet.
        </Text>
      </View>
      <View style={styles.picture}>
        <Image
          accessible={false}
          resizeMode="contain"
          source={require('../../../assets/images/spilled-jar.png')}
          style={styles.jar}
        />
      </View>
      <View style={styles.footer}>
        <View style={styles.tryAgain}>
          <ThemeButton onPress={onTryAgain} text="Try again" />
        </View>
        {canLogOut && (
          <TextButton onPress={() => dispatch(changeLoginState(false))} text="Log out" />
        )}
        <View style={styles.play}>
          {canPlay && (
            <>
              <Text style={styles.or}>Or</Text>
              <TextButton
                onPress={() => NavigationService.navigate('OfflinePlayContainer')}
                text="Play"
              />
            </>
          )}
        </View>
      </View>
    </View>
  );
}

/** Reads the user and starts the session. If that fails, the user can try again. */
export default function LoggedInContainer() {
  const [isWaiting, setIsWaiting] = useState(true);
  const [retries, setRetries] = useState(0);
  const hasStarted = useRef(false);
  const dispatch = useDispatch();
  const { data, error, refetch } = useUserQuery();
  const user = data?.me;

  // biome-ignore lint/correctness/useExhaustiveDependencies: each retry starts the timer again
  useEffect(() => {
    const timer = setTimeout(() => setIsWaiting(false), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [retries]);

  useEffect(() => {
    if (!isWaiting) splashScreen.hide();
  }, [isWaiting]);

  useEffect(() => {
    if (user && !hasStarted.current) {
      hasStarted.current = true;
      startSession(user);
    } else if (!user && error) {
      setIsWaiting(false);
      dispatch(sadToastShown({ type: SAD_TOAST_ERROR_TYPE.LOGIN_ERROR, error }));
    }
  }, [user, error, dispatch]);

  // The cached answer without a user was read before signing in.
  const isOutdated = data !== undefined && !user;
  useEffect(() => {
    if (isOutdated) refetch().catch(logError);
  }, [isOutdated, refetch]);

  const onTryAgain = () => {
    setIsWaiting(true);
    setRetries(retries + 1);
    refetch().catch(failure => {
      logError(failure);
      // `error` stays the same object after a second failure, so the effect above doesn't run
      // again.
      setIsWaiting(false);
    });
  };

  if (isWaiting) {
    return <View style={styles.waiting}>{!user && <Loading />}</View>;
  }
  return (
    <StartFailure
      canLogOut={user?.isRegistered !== false}
      canPlay={retries > 0}
      onTryAgain={onTryAgain}
    />
  );
}

const styles = StyleSheet.create({
  waiting: { alignItems: 'center', backgroundColor: 'white', flex: 1, justifyContent: 'center' },
  error: { backgroundColor: TEXT_DARK, flex: 1 },
  background: { ...StyleSheet.absoluteFill, height: '100%', width: '100%' },
  message: { flex: 2, justifyContent: 'center' },
  picture: { alignItems: 'center', flex: 2, paddingVertical: 20 },
  jar: { height: '100%', width: '67%' },
  footer: { alignItems: 'center', flex: 1.5, justifyContent: 'center', minHeight: 200 },
  title: { color: 'white', fontFamily: 'Lato-Black', fontSize: 33, textAlign: 'center' },
  explanation: {
    ...TEXTS.onColor,
    lineHeight: 25,
    marginHorizontal: 40,
    marginTop: 5,
    textAlign: 'center',
  },
  tryAgain: { minHeight: 60 },
  textButton: { marginBottom: 25, marginTop: 20 },
  textButtonText: TEXTS.onColor,
  // Has its height before there is anything in it. Otherwise "Log out" would move to the place of
  // "Try again", where the user may be tapping once more.
  play: { height: 80 },
  or: { color: 'white', fontFamily: 'Lato-Italic', fontSize: 14, textAlign: 'center' },
});
