import { Component } from 'react';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { Refusal, showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { updateUser } from '../../core/user/updateUser';
import { PasswordField } from '../components/FormField';
import { SettingsForm } from '../components/SettingsForm';
import { SettingsPage } from '../components/SettingsPage';
import { passwordProblem } from '../credentials';

/** Older accounts may have such short passwords. New ones must be longer. */
const SHORTEST_OLD_PASSWORD = 5;

export default class ChangePasswordContainer extends Component<
  ScreenProps<'ChangePasswordContainer'>
> {
  state = {
    oldPassword: '',
    newPassword: '',
    newPasswordRepeat: '',
    loading: false,
    oldPasswordError: false,
    newPasswordError: false as string | false,
    newPasswordRepeatError: false,
  };

  private validateFields() {
    const { oldPassword, newPassword, newPasswordRepeat } = this.state;
    const problems = {
      oldPasswordError: oldPassword.trim().length < SHORTEST_OLD_PASSWORD,
      newPasswordError: passwordProblem(newPassword),
      newPasswordRepeatError: newPasswordRepeat !== newPassword,
    };
    this.setState(problems);
    if (problems.newPasswordRepeatError) {
      ToastService.showToast('The new passwords you entered do not match.');
    }
    return !Object.values(problems).some(Boolean);
  }

  private onSave = async () => {
    if (this.state.loading || !this.validateFields()) return;
    this.setState({ loading: true });
    try {
      const { oldPassword, newPassword } = this.state;
      const answer = await updateUser({
        currentPassword: oldPassword,
        password: newPassword,
      });
      const { ok, message } = answer ?? {};
      if (ok) {
        ToastService.showToast('Your password was successfully changed.');
        this.props.navigation.goBack();
        return;
      }
      if (message !== 'Current password is incorrect.') throw new Refusal(message);
      this.setState({ oldPasswordError: true });
      ToastService.showToast(message, 'warning');
    } catch (error) {
      showFailure(error);
    }
    this.setState({ loading: false });
  };

  private renderField(
    name: string,
    field: 'oldPassword' | 'newPassword' | 'newPasswordRepeat',
    autoComplete: 'current-password' | 'new-password',
  ) {
    return (
      <PasswordField
        autoComplete={autoComplete}
        autoFocus={field === 'oldPassword'}
        problem={this.state[`${field}Error`]}
        name={name}
        onChangeText={text => this.setState({ [field]: text, [`${field}Error`]: false })}
        onSubmitEditing={field === 'newPasswordRepeat' ? this.onSave : undefined}
        value={this.state[field]}
      />
    );
  }

  render() {
    return (
      <SettingsPage title="Set a New Password">
        <SettingsForm
          buttonText="Change password"
          loading={this.state.loading}
          onSubmit={this.onSave}
        >
          {this.renderField('CURRENT PASSWORD', 'oldPassword', 'current-password')}
          {this.renderField('NEW PASSWORD', 'newPassword', 'new-password')}
          {this.renderField('REPEAT NEW PASSWORD', 'newPasswordRepeat', 'new-password')}
        </SettingsForm>
      </SettingsPage>
    );
  }
}
