import { Component } from 'react';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { alert } from '../../platform/alert';
import {
  type WithResetPasswordRequest,
  withResetPasswordRequest,
} from '../catalog/withPasswordReset';
import { AuthForm, AuthSubmit } from '../components/AuthForm';
import { FormField } from '../components/FormField';

type Props = ScreenProps<'ResetPasswordContainer'> & WithResetPasswordRequest;

type State = {
  email: string;
  loading: boolean;
  /** No account has the address: the screen offers to register. */
  error: boolean;
  emailError: string | false;
};

const FAILED = 'Resetting password failed. Please, try again later.';

export class ResetPasswordContainer extends Component<Props, State> {
  state: State = { email: '', loading: false, error: false, emailError: false };

  onChangeEmail = (email: string) => this.setState({ email, emailError: false, error: false });

  onResetPassword = async () => {
    const email = this.state.email.trim();
    if (!email || this.state.loading) return;
    this.setState({ loading: true });
    try {
      const { data } = await this.props.resetPasswordRequest(email);
      const { ok, message } = data?.resetPasswordRequest ?? {};
      if (message === 'Email does not exist') {
        this.setState({ emailError: 'E-MAIL NOT FOUND', error: true });
      } else if (ok === false) {
        alert(message ?? FAILED);
      } else {
        this.props.navigation.push('EnterPasswordResetCodeContainer', { email });
      }
    } catch (error) {
      alert(FAILED);
      logError(error);
    }
    this.setState({ loading: false });
  };

  render() {
    const { email, loading, error, emailError } = this.state;
    return (
      <AuthForm
        subtitle="Enter your e-mail below and we’ll send you a code to create a new password."
        title="Reset password"
      >
        <FormField
          autoCapitalize="none"
          autoComplete="email"
          autoCorrect={false}
          autoFocus
          problem={emailError}
          name="EMAIL"
          onChangeText={this.onChangeEmail}
          onSubmitEditing={this.onResetPassword}
          returnKeyType="done"
          value={email}
        />
        <AuthSubmit
          disabled={!email}
          link={
            error && {
              text: 'Register a New Account',
              onPress: () => this.props.navigation.replace('RegisterContainer'),
            }
          }
          loading={loading}
          onPress={this.onResetPassword}
          text="Send recovery e-mail"
        />
      </AuthForm>
    );
  }
}

export default withResetPasswordRequest(ResetPasswordContainer);
