import type { ReactNode } from 'react';
import { KeyboardAvoidingView, ScrollView, StyleSheet, View } from 'react-native';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { Loading } from '../../components/waiting/Loading';
import { keyboard } from '../../platform/keysAndFocus/keyboard';
import { FormTitle } from './FormTitle';

type Props = {
  title: string;
  subtitle?: string;
  /** Shown above the title. */
  picture?: ReactNode;
  goBack?: () => void;
  children: ReactNode;
};

/** The layout that all sign-in screens share: back button, title, and the fields below. */
export const AuthForm = ({ title, subtitle, picture, goBack, children }: Props) => (
  <View style={styles.screen}>
    <SimpleHeader goBack={goBack} />
    <KeyboardAvoidingView behavior="padding" enabled={keyboard.coversWindow} style={styles.fill}>
      <ScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
        {!!picture && <View style={styles.picture}>{picture}</View>}
        <FormTitle subtitle={subtitle} title={title} />
        {children}
      </ScrollView>
    </KeyboardAvoidingView>
  </View>
);

type SubmitProps = {
  text: string;
  onPress: () => void;
  disabled?: boolean;
  loading?: boolean;
  /** A link below the button. */
  link?: { text: string; onPress: () => void } | false;
};

export const AuthSubmit = ({ text, onPress, disabled, loading, link }: SubmitProps) => (
  <View style={styles.submit}>
    {loading ? (
      <Loading />
    ) : (
      <>
        <ThemeButton isReady={!disabled} onPress={onPress} text={text} wide />
        {link && <ThemeButtonText onPress={link.onPress} style={styles.link} text={link.text} />}
      </>
    )}
  </View>
);

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  fill: { flex: 1 },
  content: {
    alignSelf: 'center',
    maxWidth: 480,
    paddingBottom: 30,
    paddingHorizontal: 30,
    paddingTop: 20,
    width: '100%',
  },
  picture: { marginBottom: 15 },
  submit: { alignItems: 'center', marginTop: 30, minHeight: 95 },
  link: { marginTop: 15 },
});
