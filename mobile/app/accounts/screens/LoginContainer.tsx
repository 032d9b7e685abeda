import { Component, createRef } from 'react';
import { Keyboard } from 'react-native';
import { ThemeButtonText } from '../../components/common/ThemeButton';
import type { ThemeTextInput } from '../../components/common/ThemeTextInput';
import { track } from '../../core/analytics/track';
import { request } from '../../core/graphql/send';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { showFailure } from '../../core/toast/failures';
import { alert } from '../../platform/alert';
import { LOGIN_USER_MUTATION } from '../catalog/signInCatalog';
import { AuthForm } from '../components/AuthForm';
import { CredentialsForm } from '../components/CredentialsForm';
import { emailProblem, passwordProblem } from '../credentials';
import { openSession } from '../openSession';

type Props = ScreenProps<'LoginContainer'>;

type State = {
  email: string;
  password: string;
  loading: boolean;
  /** No account has this address, so the screen offers to register. */
  error: boolean;
  emailError: string | false;
  passwordError: string | false;
};

export default class LoginContainer extends Component<Props, State> {
  state: State = {
    email: '',
    password: '',
    loading: false,
    error: false,
    emailError: false,
    passwordError: false,
  };

  private emailInput = createRef<ThemeTextInput>();
  private passwordInput = createRef<ThemeTextInput>();

  onChangeEmail = (email: string) => this.setState({ email, emailError: false, error: false });

  onChangePassword = (password: string) =>
    this.setState({ password, passwordError: false, error: false });

  onRegister = () => this.props.navigation.replace('RegisterContainer');

  validateFields() {
    const emailError = emailProblem(this.state.email);
    const passwordError = passwordProblem(this.state.password);
    this.setState({ emailError, passwordError });
    if (emailError) this.emailInput.current?.focusInput();
    if (passwordError) this.passwordInput.current?.focusInput();
    return !emailError && !passwordError;
  }

  onLogin = async () => {
    if (this.state.loading) return;
    this.setState({ loading: true });
    Keyboard.dismiss();
    if (this.validateFields()) await this.logIn();
    this.setState({ loading: false });
  };

  private async logIn() {
    const { email, password } = this.state;
    try {
      const answer = await request(LOGIN_USER_MUTATION, { email: email.trim(), password });
      const { ok, message, user } = answer ?? {};
      if (message === 'No such user') {
        this.setState({
          emailError: 'THAT E-MAIL IS NOT REGISTERED TO AN ACCOUNT',
          error: true,
        });
      } else if (message === 'Cannot find account with such creds') {
        this.setState({ password: '', passwordError: 'WRONG PASSWORD' });
        this.passwordInput.current?.focusInput();
      } else if (ok === false) {
        alert('Wrong email or password', message ?? undefined);
      } else {
        if (!user?.token) throw new Error('The log-in was answered without a token');
        track('LOGIN', { sign_in_method: 'email' });
        openSession(user.token);
      }
    } catch (error) {
      showFailure(error);
    }
  }

  render() {
    return (
      <AuthForm title="Welcome back">
        <CredentialsForm
          {...this.state}
          emailInput={this.emailInput}
          onChangeEmail={this.onChangeEmail}
          onChangePassword={this.onChangePassword}
          onSubmit={this.onLogin}
          otherScreen={{ text: 'Register a New Account', open: this.onRegister }}
          passwordInput={this.passwordInput}
        >
          <ThemeButtonText
            hitSlop={14}
            onPress={() => this.props.navigation.replace('ResetPasswordContainer')}
            style={{ alignSelf: 'flex-end', marginTop: 15 }}
            text="Forgot password?"
          />
        </CredentialsForm>
      </AuthForm>
    );
  }
}
