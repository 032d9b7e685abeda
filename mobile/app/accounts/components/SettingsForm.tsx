import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { Loading } from '../../components/waiting/Loading';

type Props = {
  buttonText: string;
  onSubmit: () => void;
  loading: boolean;
  children: ReactNode;
};

/** The fields of a settings page, above the button that saves them. */
export const SettingsForm = ({ buttonText, onSubmit, loading, children }: Props) => (
  <View style={styles.form}>
    {children}
    <View style={styles.submit}>
      {loading ? <Loading /> : <ThemeButton onPress={onSubmit} text={buttonText} wide />}
    </View>
  </View>
);

const styles = StyleSheet.create({
  form: { paddingHorizontal: 20 },
  submit: { minHeight: 60, marginTop: 30 },
});
