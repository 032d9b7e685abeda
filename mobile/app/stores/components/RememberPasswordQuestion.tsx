import FontAwesome from '@expo/vector-icons/FontAwesome';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { Explanation } from '../../components/sheets/Explanation';
import type { HeldStore } from '../../core/navigation/routeParams';
import { GREEN_GROUND, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { StoreLogoHeader } from './StoreLogoHeader';

type Props = { store: HeldStore; onAnswer: (mayRemember: boolean) => void };

/** Asks before the retailer's sign-in page opens whether the password that is typed there may be remembered. */
export const RememberPasswordQuestion = ({ store, onAnswer }: Props) => (
  <View style={styles.screen}>
    <StoreLogoHeader store={store} />
    <ScrollView contentContainerStyle={styles.content}>
      <View style={styles.mark}>
        <FontAwesome color={THEME_GREEN} name="lock" size={40} />
      </View>
      <Text accessibilityRole="header" style={styles.title}>
        Remember your {store.name} password?
      </Text>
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
    </ScrollView>
  </View>
);

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: {
    alignItems: 'center',
    alignSelf: 'center',
    flexGrow: 1,
    gap: 16,
    justifyContent: 'center',
    maxWidth: 420,
    padding: 30,
    width: '100%',
  },
  mark: {
    alignItems: 'center',
    backgroundColor: GREEN_GROUND,
    borderRadius: 48,
    height: 96,
    justifyContent: 'center',
    width: 96,
  },
  title: { ...TEXTS.page, textAlign: 'center' },
  answers: { marginTop: 8, width: '100%' },
  decline: { paddingVertical: 12 },
});
