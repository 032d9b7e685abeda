/*
 * Checks an invite code on the server and leads on to the screen where the user can look at the
 * household before joining. Nothing is joined here.
 */
import { request } from '../../core/data/send';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { knownUser } from '../../core/user/currentUser';
import { CHECK_HOUSEHOLD_INVITE_CODE_MUTATION } from '../catalog/householdCatalog';
import { OneFieldForm } from '../components/OneFieldForm';

/** Lets the user enter an invite code, and opens the household that it belongs to. */
export default function HouseholdInviteCodeContainer({
  navigation,
  route,
}: ScreenProps<'HouseholdInviteCodeContainer'>) {
  const onSubmitInviteCode = async (inviteCode: string) => {
    const answer = await request(CHECK_HOUSEHOLD_INVITE_CODE_MUTATION, { inviteCode });
    const { ok, household } = answer ?? {};
    // Without a household there is nothing to open, so an answer that lacks one counts as a wrong
    // code.
    if (!ok || !household) return 'THE CODE ENTERED DOES NOT MATCH A HOUSEHOLD';
    if (household.id === knownUser()?.household?.id) return 'YOU ALREADY BELONG TO THAT HOUSEHOLD';
    // Passing on this screen's own parameters lets JoinHouseholdContainer see its `onboarding`
    // flag. They are spread last, so a `household` among them would win.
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
