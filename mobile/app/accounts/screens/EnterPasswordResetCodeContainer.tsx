import { Component } from 'react';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { alert } from '../../platform/alert';
import {
  type WithPasswordResetCodeRequest,
  withPasswordResetCodeRequest,
} from '../catalog/withPasswordReset';
import { AuthForm, AuthSubmit } from '../components/AuthForm';
import { FormField } from '../components/FormField';

type Props = ScreenProps<'EnterPasswordResetCodeContainer'> & WithPasswordResetCodeRequest;

type State = {
  resetCode: string;
  loading: boolean;
  resetCodeError: string | false;
};

export class EnterPasswordResetCodeContainer extends Component<Props, State> {
  state: State = { resetCode: '', loading: false, resetCodeError: false };

  onChangeResetCode = (resetCode: string) => this.setState({ resetCode, resetCodeError: false });

  onSubmitResetCode = async () => {
    const resetCode = this.state.resetCode.trim();
    if (!resetCode || this.state.loading) return;
    const { email } = this.props.route.params;
    this.setState({ loading: true });
    try {
      const { data } = await this.props.passwordResetCodeRequest({ email, resetCode });
      if (data?.passwordResetCodeRequest.ok === false) {
        this.setState({ resetCodeError: 'THE CODE ENTERED DOES NOT MATCH THE ONE WE SENT YOU' });
      } else {
        this.props.navigation.push('SetNewPasswordContainer', { email, resetCode });
      }
    } catch (error) {
      alert('Code verification failed. Please try again.');
      logError(error);
    }
    this.setState({ loading: false });
  };

  render() {
    const { resetCode, loading, resetCodeError } = this.state;
    return (
      <AuthForm
        subtitle={`Your reset code was emailed to ${this.props.route.params.email}`}
        title="Enter 6-digit code"
      >
        <FormField
          autoCapitalize="none"
          autoComplete="one-time-code"
          autoCorrect={false}
          autoFocus
          problem={resetCodeError}
          name="RESET CODE"
          onChangeText={this.onChangeResetCode}
          onSubmitEditing={this.onSubmitResetCode}
          returnKeyType="done"
          value={resetCode}
        />
        <AuthSubmit
          disabled={!resetCode}
          loading={loading}
          onPress={this.onSubmitResetCode}
          text="Submit"
        />
      </AuthForm>
    );
  }
}

export default withPasswordResetCodeRequest(EnterPasswordResetCodeContainer);
