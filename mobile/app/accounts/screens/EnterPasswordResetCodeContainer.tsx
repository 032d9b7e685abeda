/*
 * Checks the code that was e-mailed to a user who is resetting a password. OneFieldForm collects
 * the code, and the submit handler resolves either to a message for the form or to a function that
 * opens the next screen.
 */
import { ANSWERS } from 'backend/schema/answers';
import { request } from '../../core/data/send';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { PASSWORD_RESET_CODE_MUTATION } from '../catalog/signInCatalog';
import { OneFieldForm } from '../components/OneFieldForm';

export default function EnterPasswordResetCodeContainer({
  navigation,
  route,
}: ScreenProps<'EnterPasswordResetCodeContainer'>) {
  const { email } = route.params;

  const onSubmitResetCode = async (resetCode: string) => {
    const answer = await request(PASSWORD_RESET_CODE_MUTATION, { email, resetCode });
    if (answer?.ok === false) {
      // An expired code needs a new request, while a mistyped one can be corrected here, so they
      // get different texts.
      return answer.message === ANSWERS.codeIsOver
        ? 'THIS CODE IS NO LONGER VALID. PLEASE GO BACK AND ASK FOR A NEW ONE'
        : 'THE CODE ENTERED DOES NOT MATCH THE ONE WE SENT YOU';
    }
    // The next screen receives both the address and the code.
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
