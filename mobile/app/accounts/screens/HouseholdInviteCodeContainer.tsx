import type { ScreenProps } from '../../core/navigation/routeParams';
import { type WithCheckInviteCode, withCheckInviteCode } from '../catalog/withHousehold';
import { OneFieldForm } from '../components/OneFieldForm';

/** Lets the user enter an invite code, and opens the household that it belongs to. */
export function HouseholdInviteCodeContainer({
  navigation,
  route,
  checkHouseholdInviteCodeMutation,
}: ScreenProps<'HouseholdInviteCodeContainer'> & WithCheckInviteCode) {
  const onSubmitInviteCode = async (inviteCode: string) => {
    const { data } = await checkHouseholdInviteCodeMutation({ inviteCode });
    const { ok, household } = data?.checkHouseholdInviteCodeMutation ?? {};
    if (!ok || !household) return 'THE CODE ENTERED DOES NOT MATCH A HOUSEHOLD';
    return () => navigation.navigate('JoinHouseholdContainer', { household, ...route.params });
  };

  return (
    <OneFieldForm
      failure="Code verification failed. Please try again."
      name="INVITE CODE"
      onSubmit={onSubmitInviteCode}
      subtitle="Enter the invite code that someone sent you to join their Larderix household"
      title="Join a household"
    />
  );
}

export default withCheckInviteCode(HouseholdInviteCodeContainer);
