/*
 * Sets a new password for the address and reset code given in the route's parameters. Both fields
 * keep their own problem flag, updated when the field loses focus, and submit compares the two
 * passwords once more before sending. A success replaces this screen with the log-in, while a
 * refusal or an error shows a toast and keeps what was typed.
 */
import { useState } from 'react';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { useWhen } from '../../components/hooks/useWhen';
import { request } from '../../core/data/send';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { ToastService } from '../../core/toast/toastService';
import { RESET_PASSWORD_MUTATION } from '../catalog/signInCatalog';
import { AuthForm, AuthSubmit } from '../components/AuthForm';
import { PasswordField } from '../components/FormField';
import { Logo } from '../components/Logo';
import { MIN_PASSWORD_LENGTH } from '../credentials';

export default function SetNewPasswordContainer({
  navigation,
  route,
}: ScreenProps<'SetNewPasswordContainer'>) {
  // The parameters may be missing altogether, and then both values are undefined.
  const { email, resetCode } = route.params ?? {};
  const [password, setPassword] = useState('');
  const [repeated, setRepeated] = useState('');
  const [isTooShort, setTooShort] = useState(false);
  const [isDifferent, setDifferent] = useState(false);

  // The change needs the address and the reset code. A link can open this screen without them.
  const canChange = !!email && !!resetCode;
  // Replacing keeps this unusable screen out of the history, so going back doesn't return to it.
  useWhen(!canChange, () => navigation.replace('ResetPasswordContainer'));

  const submit = useOneAtATime(async () => {
    setDifferent(password !== repeated);
    // isDifferent would still hold the value of the last render here, so the passwords themselves
    // are compared again. The other two tests also narrow the types to strings for the request.
    if (password !== repeated || !email || !resetCode) return;
    try {
      const answer = await request(RESET_PASSWORD_MUTATION, { email, password, resetCode });
      const { ok, message } = answer ?? {};
      // A refusal comes as an answer with ok false, not as an exception, so the catch below
      // doesn't see it.
      if (ok === false) {
        ToastService.showToast(message ?? 'The password has not been reset');
      } else {
        ToastService.showToast('The password has been reset');
        navigation.replace('LoginContainer');
      }
    } catch (error) {
      ToastService.showNetworkErrorToast();
      logError(error);
    }
  });

  return (
    <AuthForm picture={<Logo />} title="Set a new password">
      <PasswordField
        autoComplete="new-password"
        errorUnderline={false}
        name="NEW PASSWORD"
        onBlur={() => setTooShort(password.length < MIN_PASSWORD_LENGTH)}
        onChangeText={setPassword}
        problem={isTooShort}
        value={password}
      />
      <PasswordField
        autoComplete="new-password"
        errorUnderline={false}
        name="CONFIRM NEW PASSWORD"
        onBlur={() => setDifferent(password !== repeated)}
        onChangeText={setRepeated}
        onSubmitEditing={submit}
        problem={isDifferent}
        value={repeated}
      />
      <AuthSubmit onPress={submit} text="Submit" />
    </AuthForm>
  );
}
