/*
 * Shows the user's household and lets its admin remove members. Removal runs from the member list
 * to a confirmation sheet, then to the mutation, and ends by fetching the user again, because the
 * list is drawn from the user's household. Inviting opens another screen, and leaving is handled
 * by a sheet of its own.
 */
import { Image, StyleSheet, TouchableOpacity, View } from 'react-native';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { Explanation } from '../../components/sheets/Explanation';
import { send } from '../../core/data/send';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { closeSheet, openSheet } from '../../core/sheets';
import { WARNING_RED } from '../../core/theme/colors';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { fetchUser } from '../../core/user/currentUser';
import { fullNameOf, nameOf } from '../../core/user/nameOf';
import { useUser } from '../../core/user/useUser';
import { REMOVE_USER_FROM_HOUSEHOLD_MUTATION } from '../catalog/householdCatalog';
import { HouseholdMembers, type MemberEdge } from '../components/HouseholdMembers';
import { LeaveHouseholdModal } from '../components/LeaveHouseholdModal';
import { SettingsPage } from '../components/SettingsPage';
import { SimpleConfirmModal } from '../components/SimpleConfirmModal';

/**
 * Runs once the removal is confirmed. The sheet closes first, so the user doesn't wait in it for
 * the server. A falsy result from send ends the function, with no success message and no new
 * fetch.
 */
async function remove(member: MemberEdge['node']) {
  closeSheet();
  const removal = REMOVE_USER_FROM_HOUSEHOLD_MUTATION;
  if (!(await send(removal, { userId: member.id }, answer => answer.household))) return;
  ToastService.showToast(`${fullNameOf(member)} was removed from your household.`);
  // The member is already removed by now, so a failure here concerns only the refresh and is shown
  // separately from the success message.
  await fetchUser().catch(showFailure);
}

/**
 * The short name is used in the running text and the buttons, the full name in the title, where it
 * matters most who is meant.
 */
function askToRemove({ node }: MemberEdge) {
  const name = nameOf(node);
  openSheet(
    <SimpleConfirmModal
      cancelText={`No, ${name} can stay`}
      confirmText={`Yes, good bye ${name}`}
      description={`${name} will no longer be able to access or import purchases into your household pantry.\n\nAny purchases that ${name} imported will be removed from your household pantry.`}
      onContinue={() => remove(node)}
      title={`Remove ${fullNameOf(node)} from your household?`}
    />,
  );
}

/** Shows the members of the household, and the ways to invite people or to leave. */
export default function HouseholdListContainer({
  navigation,
}: ScreenProps<'HouseholdListContainer'>) {
  const me = useUser();
  const household = me?.household;
  // Only the admin can edit the member list and gets the invite icon in the header. The check for
  // a household comes first because its admin is read next, and the double negation keeps the
  // result a plain boolean.
  const isAdmin = !!household && household.admin?.id === me?.id;

  // Shared by the header icon and the Send Invite button. The button is there for every member,
  // not just the admin.
  const openInvite = () => navigation.navigate('InviteToHouseholdContainer');

  // The page counts as loading until the household is known. The content needs its own check as
  // well, since it reads household.users while rendering.
  return (
    <SettingsPage
      isLoading={!household}
      right={
        isAdmin && (
          <TouchableOpacity
            accessibilityLabel="Invite to household"
            accessibilityRole="button"
            hitSlop={10}
            onPress={openInvite}
          >
            <Image
              source={require('../../../assets/icons/add_household_green.png')}
              style={styles.inviteIcon}
            />
          </TouchableOpacity>
        )
      }
      title="Household"
    >
      {household && (
        <View style={styles.page}>
          <HouseholdMembers
            canEdit={isAdmin}
            confirmRemoveUser={askToRemove}
            navToUserSocialProfile={socialProfileUserId =>
              navigation.push('SocialProfileContainer', { socialProfileUserId })
            }
            users={household.users}
          />
          <Explanation style={styles.invitation}>
            Invite your housemates so you can all share the Meal Plan, Pantry & Shopping List.
            Larderix is made to work with everyone in your home.
          </Explanation>
          <ThemeButton onPress={openInvite} style={styles.invite} text="Send Invite" wide />
          <ThemeButtonText
            onPress={() => openSheet(<LeaveHouseholdModal />)}
            style={styles.leave}
            text="Leave Household"
            textStyle={styles.leaveText}
          />
        </View>
      )}
    </SettingsPage>
  );
}

const styles = StyleSheet.create({
  inviteIcon: { height: 25, width: 25 },
  page: { paddingHorizontal: 20 },
  invitation: { alignSelf: 'center', marginTop: 28 },
  invite: { marginTop: 24 },
  leave: { marginTop: 14, paddingVertical: 12 },
  leaveText: { color: WARNING_RED },
});
