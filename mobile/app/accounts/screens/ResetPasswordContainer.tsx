/*
 * Requests a reset code for an e-mail address and leads on to the screen where it is entered. The
 * handler reports back to the form by its result: a text for an unknown address, a function that
 * opens the next screen, or nothing once an alert has told the reason.
 */
import { ANSWERS } from 'backend/schema/answers';
import { request } from '../../core/data/send';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { alert } from '../../platform/controls/alert';
import { RESET_PASSWORD_REQUEST_MUTATION } from '../catalog/signInCatalog';
import { OneFieldForm } from '../components/OneFieldForm';

const FAILED = 'Resetting password failed. Please, try again later.';

export default function ResetPasswordContainer({
  navigation,
}: ScreenProps<'ResetPasswordContainer'>) {
  const onResetPassword = async (email: string) => {
    const variables = { email, useResetCode: true };
    // Without an answer both fields are undefined instead of the destructuring throwing.
    const { ok, message } = (await request(RESET_PASSWORD_REQUEST_MUTATION, variables)) ?? {};
    if (message === ANSWERS.unknownEmail) return 'E-MAIL NOT FOUND';
    // Only an explicit false is a refusal.
    if (ok !== false) return () => navigation.push('EnterPasswordResetCodeContainer', { email });
    alert(message ?? FAILED);
  };

  return (
    <OneFieldForm
      autoComplete="email"
      failure={FAILED}
      name="EMAIL"
      onSubmit={onResetPassword}
      otherWay={{
        text: 'Register a New Account',
        onPress: () => navigation.replace('RegisterContainer'),
      }}
      submitText="Send recovery e-mail"
      subtitle="Enter your e-mail below and we’ll send you a code to create a new password."
      title="Reset password"
    />
  );
}
