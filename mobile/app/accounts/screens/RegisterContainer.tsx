import { Component, createRef } from 'react';
import { Keyboard } from 'react-native';
import type { ThemeTextInput } from '../../components/common/ThemeTextInput';
import { createAlias, track } from '../../core/analytics/track';
import { client } from '../../core/graphql/client';
import { request } from '../../core/graphql/send';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { isGuest, refetchUserQuerySilent } from '../../core/user/currentUser';
import { updateUser } from '../../core/user/updateUser';
import { alert } from '../../platform/alert';
import { onBackButton } from '../../platform/backButton';
import { EMAIL_TAKEN_QUERY, REGISTER_MUTATION } from '../catalog/signInCatalog';
import { AuthForm, AuthSubmit } from '../components/AuthForm';
import { CredentialsForm } from '../components/CredentialsForm';
import { FormField } from '../components/FormField';
import { emailProblem, LONGEST_TEXT, passwordProblem } from '../credentials';
import { openSession } from '../openSession';

type Props = ScreenProps<'RegisterContainer'>;

type State = {
  email: string;
  password: string;
  firstName: string;
  lastName: string;
  loading: boolean;
  /** Another account has this address, so the screen offers to log in. */
  error: boolean;
  emailError: string | false;
  passwordError: string | false;
  firstNameError: string | false;
  lastNameError: string | false;
  /**
   * Whether the second step is shown, which asks for the names; the first one asks for address and
   * password.
   */
  enteringNames: boolean;
};

const ADDRESS_TAKEN = {
  emailError: 'THAT E-MAIL IS ALREADY REGISTERED',
  error: true,
  enteringNames: false,
} as const;

const nameProblem = (name: string) => !name.trim() && "CAN'T BE EMPTY";

async function isEmailTaken(email: string) {
  try {
    const { data } = await client.query({
      query: EMAIL_TAKEN_QUERY,
      variables: { email },
      fetchPolicy: 'network-only',
    });
    return data?.emailTaken === true;
  } catch (error) {
    // If the check fails, registering continues: the registration checks the address again.
    logError(error);
    return false;
  }
}

export default class RegisterContainer extends Component<Props, State> {
  state: State = {
    email: '',
    password: '',
    firstName: '',
    lastName: '',
    loading: false,
    error: false,
    emailError: false,
    passwordError: false,
    firstNameError: false,
    lastNameError: false,
    enteringNames: false,
  };

  private emailInput = createRef<ThemeTextInput>();
  private passwordInput = createRef<ThemeTextInput>();
  private lastNameInput = createRef<ThemeTextInput>();
  private stopListening = () => {};

  componentDidMount() {
    // The device's back button would leave the screen and discard what the user typed.
    this.stopListening = onBackButton(() => {
      const isAtNames = this.state.enteringNames && this.props.navigation.isFocused();
      if (isAtNames) this.goBack();
      return isAtNames;
    });
  }

  componentWillUnmount() {
    this.stopListening();
  }

  onChangeEmail = (email: string) =>
    this.setState({ email: email.trim(), emailError: false, error: false });

  onChangePassword = (password: string) =>
    this.setState({ password, passwordError: false, error: false });

  onTryLogin = () => this.props.navigation.replace('LoginContainer');

  goBack = () => {
    if (this.state.enteringNames) this.setState({ enteringNames: false });
    else this.props.navigation.goBack();
  };

  validateFieldsEmail() {
    const emailError = emailProblem(this.state.email);
    const passwordError = passwordProblem(this.state.password);
    this.setState({ emailError, passwordError });
    return !emailError && !passwordError;
  }

  validateFieldsNames() {
    const firstNameError = nameProblem(this.state.firstName);
    const lastNameError = nameProblem(this.state.lastName);
    this.setState({ firstNameError, lastNameError });
    return !firstNameError && !lastNameError;
  }

  onNext = async () => {
    if (this.state.loading) return;
    Keyboard.dismiss();
    this.setState({ loading: true });
    if (this.validateFieldsEmail()) {
      if (await isEmailTaken(this.state.email)) this.setState(ADDRESS_TAKEN);
      else this.setState({ enteringNames: true });
    }
    this.setState({ loading: false });
  };

  onRegister = async () => {
    if (this.state.loading) return;
    this.setState({ loading: true });
    if (this.validateFieldsNames()) {
      try {
        await (isGuest() ? this.registerDummyUser() : this.registerNewUser());
      } catch (error) {
        alert('Registration failed. Please, try again later.');
        logError(error);
      }
    }
    this.setState({ loading: false });
  };

  private async registerNewUser() {
    const { email, password, firstName, lastName } = this.state;
    const answer = await request(REGISTER_MUTATION, {
      email,
      password,
      firstName,
      lastName,
      invitingUser: '',
      isRegistered: true,
    });
    track('SIGN_UP', { sign_up_method: 'email' });
    const { ok, message, user } = answer ?? {};
    if (user?.id && user.token) {
      createAlias(user.id);
      openSession(user.token);
      return;
    }
    if (ok === false && message) alert(message);
    this.onTryLogin();
  }

  private async registerDummyUser() {
    const { email, password, firstName, lastName } = this.state;
    const answer = await updateUser({
      email,
      password,
      firstName,
      lastName,
      isRegistered: true,
    });
    const { ok, message } = answer ?? {};
    if (message === 'Email is already taken') {
      this.setState(ADDRESS_TAKEN);
    } else if (ok === false) {
      alert(message ?? 'Registration failed. Please, try again later.');
    } else {
      // The account exists now, even if this request fails.
      await refetchUserQuerySilent();
      this.props.navigation.goBack();
    }
  }

  private renderAddressStep = () => (
    <CredentialsForm
      {...this.state}
      emailInput={this.emailInput}
      isNewAccount
      onChangeEmail={this.onChangeEmail}
      onChangePassword={this.onChangePassword}
      onSubmit={this.onNext}
      otherScreen={{ text: 'Try To Login Instead', open: this.onTryLogin }}
      passwordInput={this.passwordInput}
    />
  );

  private renderNamesStep() {
    const { firstName, lastName, loading, firstNameError, lastNameError } = this.state;
    return (
      <>
        <FormField
          autoComplete="given-name"
          maxLength={LONGEST_TEXT}
          autoFocus
          problem={firstNameError}
          name="FIRST NAME"
          onChangeText={text => this.setState({ firstName: text, firstNameError: false })}
          onSubmitEditing={() => this.lastNameInput.current?.focusInput()}
          blurOnSubmit={false}
          value={firstName}
        />
        <FormField
          autoComplete="family-name"
          maxLength={LONGEST_TEXT}
          problem={lastNameError}
          name="LAST NAME"
          onChangeText={text => this.setState({ lastName: text, lastNameError: false })}
          onSubmitEditing={this.onRegister}
          ref={this.lastNameInput}
          value={lastName}
        />
        <AuthSubmit
          disabled={!firstName || !lastName}
          loading={loading}
          onPress={this.onRegister}
          text="Create my Account"
        />
      </>
    );
  }

  render() {
    const { enteringNames } = this.state;
    return (
      <AuthForm
        goBack={this.goBack}
        title={enteringNames ? 'What is your name?' : 'Create an account'}
      >
        {enteringNames ? this.renderNamesStep() : this.renderAddressStep()}
      </AuthForm>
    );
  }
}
