import type { ScreenProps } from '../../core/navigation/routeParams';
import { alert } from '../../platform/alert';
import { type WithResetPasswordRequest, withResetPasswordRequest } from '../catalog/withSignIn';
import { OneFieldForm } from '../components/OneFieldForm';

const FAILED = 'Resetting password failed. Please, try again later.';

export function ResetPasswordContainer({
  navigation,
  resetPasswordRequest,
}: ScreenProps<'ResetPasswordContainer'> & WithResetPasswordRequest) {
  const onResetPassword = async (email: string) => {
    const { data } = await resetPasswordRequest(email);
    const { ok, message } = data?.resetPasswordRequest ?? {};
    if (message === 'Email does not exist') return 'E-MAIL NOT FOUND';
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

export default withResetPasswordRequest(ResetPasswordContainer);
