/*
 * Shows a household with its members and asks whether the user wants to join it. The household's
 * id comes from the route or from an invitation kept in the store, and a query loads the rest.
 * Joining runs the mutation, fetches the user again and then either completes an onboarding step
 * or opens the Profile tab. If the query fails, the error is shown and the screen closes.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { useDispatch, useSelector } from 'react-redux';
import { KeepToastsAbove } from '../../components/buttons/KeepToastsAbove';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { useWhen } from '../../components/hooks/useWhen';
import { Loading } from '../../components/waiting/Loading';
import { completeOnboardingStep } from '../../core/actions/onboardingActions';
import { useQuery } from '../../core/data/read';
import { send } from '../../core/data/send';
import { navToTabs } from '../../core/navigation/navigationService';
import type { ScreenProps } from '../../core/navigation/routeParams';
import type { RootState } from '../../core/store/state';
import { TEXTS } from '../../core/theme/texts';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { fetchUser, knownUser } from '../../core/user/currentUser';
import { ADD_USER_TO_HOUSEHOLD_MUTATION, HOUSEHOLD_QUERY } from '../catalog/householdCatalog';
import { FormTitle } from '../components/FormTitle';
import { HouseholdMembers } from '../components/HouseholdMembers';

/** The height of the footer. */
const TWO_BUTTONS = 120;

/** Shows the members of a household before the user joins it. */
export default function JoinHouseholdContainer({
  route,
  navigation,
}: ScreenProps<'JoinHouseholdContainer'>) {
  const lastInvitation = useSelector(({ authProps }: RootState) => authProps.invitingHouseholdId);
  // A household in the route wins over the stored invitation: with A in the route and B in the
  // store, A is shown. The store lets the screen work when it is opened without parameters.
  const householdId = route.params?.household?.id ?? lastInvitation ?? '';
  const { data, error } = useQuery(HOUSEHOLD_QUERY, { variables: { id: householdId } });
  const dispatch = useDispatch();
  const [isJoining, setJoining] = useState(false);
  const household = data?.household;

  // There is nothing to decide on without the household, so a failed query leaves the screen
  // instead of showing an empty one.
  useWhen(!!error, () => {
    showFailure(error);
    navigation.goBack();
  });

  const handleJoinHousehold = useOneAtATime(async () => {
    // The invitation was accepted on another device while it was open here.
    if (knownUser()?.household?.id === householdId) {
      // This exit comes before the loading state is set, so there is nothing to reset.
      ToastService.showToast('You already belong to that household.');
      return navToTabs('Profile');
    }
    setJoining(true);
    const joining = ADD_USER_TO_HOUSEHOLD_MUTATION;
    // The last argument picks the household out of the answer, and its presence is what counts as
    // having joined.
    const hasJoined = await send(joining, { householdId }, answer => answer.household);
    if (hasJoined) {
      // The user has joined by now, so a failed refresh is shown but doesn't hold back the success
      // message or the next step.
      await fetchUser().catch(showFailure);
      ToastService.showToast('You successfully joined a new household!');
      // During onboarding this screen only reports the step as complete and doesn't navigate by
      // itself.
      if (route.params?.onboarding) dispatch(completeOnboardingStep('JOIN_HOUSEHOLD'));
      else navToTabs('Profile');
    }
    // Also reached when joining failed, which brings the two buttons back for another try.
    setJoining(false);
  });

  // Everything below reads fields of the household, so it must be present from here on.
  if (!household) {
    return (
      <View style={styles.screen}>
        <Loading />
      </View>
    );
  }

  // The title leaves out a missing last name without a double space: 'Joining The Smith Household'
  // becomes 'Joining The Household'. The member list gets only the users, so this screen passes it
  // no way to remove anyone.
  return (
    <SafeAreaView style={styles.screen}>
      <ScrollView contentContainerStyle={styles.content}>
        <FormTitle
          subtitle="If you accept all your purchases will be transferred with you to the new household. You can only belong to one household at a time."
          title={['Joining The', household.admin?.lastName, 'Household'].filter(Boolean).join(' ')}
        />
        <Text accessibilityRole="header" style={styles.heading}>
          Members
        </Text>
        <HouseholdMembers users={household.users} />
      </ScrollView>
      <View style={styles.footer}>
        <KeepToastsAbove height={TWO_BUTTONS} />
        {isJoining ? (
          <Loading />
        ) : (
          <>
            <ThemeButton onPress={handleJoinHousehold} text="Join this household" wide />
            <ThemeButtonText
              onPress={() => navigation.goBack()}
              style={styles.decline}
              text="No, I don't want to join"
            />
          </>
        )}
      </View>
    </SafeAreaView>
  );
}

/**
 * The footer's minimum height is the same TWO_BUTTONS that KeepToastsAbove gets, so the footer
 * doesn't shrink below it when the spinner replaces the buttons. Change both through the constant.
 */
const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: {
    alignSelf: 'center',
    maxWidth: 480,
    paddingBottom: 20,
    paddingHorizontal: 30,
    paddingTop: 50,
    width: '100%',
  },
  heading: { ...TEXTS.section, marginBottom: 4, marginTop: 28 },
  footer: {
    alignItems: 'center',
    alignSelf: 'center',
    maxWidth: 480,
    minHeight: TWO_BUTTONS,
    paddingBottom: 14,
    paddingHorizontal: 30,
    width: '100%',
  },
  decline: { marginTop: 4, paddingVertical: 12 },
});
