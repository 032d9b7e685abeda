import { Component } from 'react';
import { request } from '../../core/graphql/send';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { ToastService } from '../../core/toast/toastService';
import { RESET_PASSWORD_MUTATION } from '../catalog/signInCatalog';
import { AuthForm, AuthSubmit } from '../components/AuthForm';
import { PasswordField } from '../components/FormField';
import { Logo } from '../components/Logo';
import { MIN_PASSWORD_LENGTH } from '../credentials';

type Props = ScreenProps<'SetNewPasswordContainer'>;

type State = {
  password: string;
  confirmPassword: string;
  passwordError: boolean;
  passwordsNotEqual: boolean;
};

export default class SetNewPasswordContainer extends Component<Props, State> {
  state: State = {
    password: '',
    confirmPassword: '',
    passwordError: false,
    passwordsNotEqual: false,
  };

  private sending = false;

  componentDidMount() {
    // The change needs the address and the reset code. A link can open this screen without them.
    const { email, resetCode } = this.props.route.params ?? {};
    if (!email || !resetCode) this.props.navigation.replace('ResetPasswordContainer');
  }

  checkText = () =>
    this.setState(({ password }) => ({ passwordError: password.length < MIN_PASSWORD_LENGTH }));

  checkConfirmation = () =>
    this.setState(({ password, confirmPassword }) => ({
      passwordsNotEqual: password !== confirmPassword,
    }));

  handleSubmit = async () => {
    const { email, resetCode } = this.props.route.params ?? {};
    const { password, confirmPassword } = this.state;
    this.checkConfirmation();
    if (password !== confirmPassword || !email || !resetCode || this.sending) return;
    this.sending = true;
    try {
      const answer = await request(RESET_PASSWORD_MUTATION, { email, password, resetCode });
      const { ok, message } = answer ?? {};
      if (ok === false) {
        ToastService.showToast(message ?? 'The password has not been reset');
      } else {
        ToastService.showToast('The password has been reset');
        this.props.navigation.replace('LoginContainer');
      }
    } catch (error) {
      ToastService.showNetworkErrorToast();
      logError(error);
    }
    this.sending = false;
  };

  render() {
    const { password, confirmPassword, passwordError, passwordsNotEqual } = this.state;
    return (
      <AuthForm picture={<Logo />} title="Set a new password">
        <PasswordField
          autoComplete="new-password"
          errorUnderline={false}
          problem={passwordError}
          name="NEW PASSWORD"
          onBlur={this.checkText}
          onChangeText={text => this.setState({ password: text })}
          value={password}
        />
        <PasswordField
          autoComplete="new-password"
          errorUnderline={false}
          problem={passwordsNotEqual}
          name="CONFIRM NEW PASSWORD"
          onBlur={this.checkConfirmation}
          onChangeText={text => this.setState({ confirmPassword: text })}
          onSubmitEditing={this.handleSubmit}
          value={confirmPassword}
        />
        <AuthSubmit onPress={this.handleSubmit} text="Submit" />
      </AuthForm>
    );
  }
}
