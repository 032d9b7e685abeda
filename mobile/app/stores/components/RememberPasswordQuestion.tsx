import { StyleSheet, View } from 'react-native';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { Explanation } from '../../components/sheets/Explanation';
import type { HeldStore } from '../../core/navigation/routeParams';
import { GREEN_GROUND, THEME_GREEN } from '../../core/theme/colors';
import { MarkedMessage } from './MarkedMessage';
import { StoreLogoHeader } from './StoreLogoHeader';

const LOCK = { icon: 'lock', color: THEME_GREEN, ground: GREEN_GROUND } as const;

type Props = { store: HeldStore; onAnswer: (mayRemember: boolean) => void };

/**
 * Asks whether the password may be remembered that the user types on the retailer's sign-in page.
 * That page opens afterwards.
 */
export const RememberPasswordQuestion = ({ store, onAnswer }: Props) => (
  <View style={styles.screen}>
    <StoreLogoHeader store={store} />
    <MarkedMessage mark={LOCK} title={`Remember your ${store.name} password?`}>
      <Explanation>
        {store.name} often asks you to sign in again. This phone can do that for you, so that your
        purchases keep arriving.
      </Explanation>
      <Explanation>
        It remembers the email and password that you type on the next page in its secure storage,
        and nowhere else.
      </Explanation>
      <View style={styles.answers}>
        <ThemeButton onPress={() => onAnswer(true)} text="Remember on this phone" wide />
        <ThemeButtonText
          onPress={() => onAnswer(false)}
          style={styles.decline}
          text="No, I’ll sign in again myself"
        />
      </View>
    </MarkedMessage>
  </View>
);

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  answers: { marginTop: 8, width: '100%' },
  decline: { paddingVertical: 12 },
});
