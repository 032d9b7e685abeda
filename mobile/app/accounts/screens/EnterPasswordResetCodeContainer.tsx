import type { ScreenProps } from '../../core/navigation/routeParams';
import {
  type WithPasswordResetCodeRequest,
  withPasswordResetCodeRequest,
} from '../catalog/withSignIn';
import { OneFieldForm } from '../components/OneFieldForm';

export function EnterPasswordResetCodeContainer({
  navigation,
  route,
  passwordResetCodeRequest,
}: ScreenProps<'EnterPasswordResetCodeContainer'> & WithPasswordResetCodeRequest) {
  const { email } = route.params;

  const onSubmitResetCode = async (resetCode: string) => {
    const { data } = await passwordResetCodeRequest({ email, resetCode });
    if (data?.passwordResetCodeRequest.ok === false) {
      return 'THE CODE ENTERED DOES NOT MATCH THE ONE WE SENT YOU';
    }
    return () => navigation.push('SetNewPasswordContainer', { email, resetCode });
  };

  return (
    <OneFieldForm
      autoComplete="one-time-code"
      failure="Code verification failed. Please try again."
      name="RESET CODE"
      onSubmit={onSubmitResetCode}
      subtitle={`Your reset code was emailed to ${email}`}
      title="Enter 6-digit code"
    />
  );
}

export default withPasswordResetCodeRequest(EnterPasswordResetCodeContainer);
