import { Component } from 'react';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { alert } from '../../platform/alert';
import { type WithCheckInviteCode, withCheckInviteCode } from '../catalog/withHousehold';
import { AuthForm, AuthSubmit } from '../components/AuthForm';
import { FormField } from '../components/FormField';

type Props = ScreenProps<'HouseholdInviteCodeContainer'> & WithCheckInviteCode;

type State = { inviteCode: string; loading: boolean; inviteCodeError: string | false };

/** Finds the household that somebody's invite code belongs to. */
export class HouseholdInviteCodeContainer extends Component<Props, State> {
  state: State = { inviteCode: '', loading: false, inviteCodeError: false };

  onChangeInviteCode = (inviteCode: string) =>
    this.setState({ inviteCode, inviteCodeError: false });

  onSubmitInviteCode = async () => {
    const inviteCode = this.state.inviteCode.trim();
    if (!inviteCode || this.state.loading) return;
    this.setState({ loading: true });
    try {
      const { data } = await this.props.checkHouseholdInviteCodeMutation({ inviteCode });
      const { ok, household } = data?.checkHouseholdInviteCodeMutation ?? {};
      if (ok && household) {
        const { navigation, route } = this.props;
        navigation.navigate('JoinHouseholdContainer', { household, ...route.params });
      } else {
        this.setState({ inviteCodeError: 'THE CODE ENTERED DOES NOT MATCH A HOUSEHOLD' });
      }
    } catch (error) {
      alert('Code verification failed. Please try again.');
      logError(error);
    }
    this.setState({ loading: false });
  };

  render() {
    const { inviteCode, loading, inviteCodeError } = this.state;
    return (
      <AuthForm
        subtitle="Enter the invite code that someone sent you to join their Larderix household"
        title="Join a household"
      >
        <FormField
          autoCapitalize="none"
          autoCorrect={false}
          autoFocus
          problem={inviteCodeError}
          name="INVITE CODE"
          onChangeText={this.onChangeInviteCode}
          onSubmitEditing={this.onSubmitInviteCode}
          returnKeyType="done"
          value={inviteCode}
        />
        <AuthSubmit
          disabled={!inviteCode}
          loading={loading}
          onPress={this.onSubmitInviteCode}
          text="Submit"
        />
      </AuthForm>
    );
  }
}

export default withCheckInviteCode(HouseholdInviteCodeContainer);
