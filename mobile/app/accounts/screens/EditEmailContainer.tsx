/*
 * Lets the user replace their e-mail address. Saving goes through local checks, then updateUser,
 * and closes the screen on success. An address that is already taken is reported at the field, and
 * other failures go to showFailure.
 */
import { ANSWERS } from 'backend/schema/answers';
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useIsOpen } from '../../components/sheets/useIsOpen';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXTS } from '../../core/theme/texts';
import { Refusal, showFailure } from '../../core/toast/failures';
import { updateUser } from '../../core/user/updateUser';
import { isValidEmail } from '../../core/utils/emailAddress';
import { FormField } from '../components/FormField';
import { SettingsForm } from '../components/SettingsForm';
import { SettingsPage } from '../components/SettingsPage';

export default function EditEmailContainer({
  navigation,
  route,
}: ScreenProps<'EditEmailContainer'>) {
  // Without an address in the route, the field starts empty and the note about writing to the old
  // address is left out.
  const current = route.params?.email ?? '';
  const [email, setEmail] = useState(current);
  const [emailLoading, setEmailLoading] = useState(false);
  const isOpen = useIsOpen();
  // True only marks the field as wrong, while a string also carries the words to show.
  const [emailError, setEmailError] = useState<string | boolean>(false);

  const onChange = (text: string) => {
    // Trimming on each change keeps a pasted space from making an unchanged address look new or a
    // valid one look wrong.
    setEmail(text.trim());
    setEmailError(false);
  };

  const onSave = async () => {
    if (emailLoading) return;
    // An unchanged address needs no request, so saving it just closes the screen.
    if (email === current) {
      navigation.goBack();
      return;
    }
    if (!isValidEmail(email)) {
      setEmailError(true);
      return;
    }
    setEmailLoading(true);
    try {
      const { ok, message } = (await updateUser({ email })) ?? {};
      if (ok) {
        if (isOpen.current) navigation.goBack();
        return;
      }
      // Throwing hands the refusal to the catch below, together with failures of the request
      // itself.
      if (message !== ANSWERS.emailTaken) throw new Refusal(message);
      setEmailError('THAT E-MAIL IS ALREADY REGISTERED');
    } catch (error) {
      showFailure(error);
    }
    // Success returns before this line, so the form stays in its loading state while the screen
    // closes and can't be sent twice.
    setEmailLoading(false);
  };

  return (
    <SettingsPage title="Edit Email">
      <SettingsForm buttonText="Update" loading={emailLoading} onSubmit={onSave}>
        <FormField
          autoCapitalize="none"
          autoComplete="email"
          autoCorrect={false}
          autoFocus
          problem={emailError}
          keyboardType="email-address"
          name="E-MAIL"
          onChangeText={onChange}
          onSubmitEditing={onSave}
          returnKeyType="done"
          value={email}
        />
        {!!current && (
          <Text style={styles.note}>
            We’ll also write to {current}, and say what to do if it wasn’t you.
          </Text>
        )}
      </SettingsForm>
    </SettingsPage>
  );
}

const styles = StyleSheet.create({
  note: { ...TEXTS.note, marginTop: 12 },
});
