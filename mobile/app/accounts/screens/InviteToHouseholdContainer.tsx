/*
 * Shows the household's invite code and offers to share it as a message. Sending also records an
 * analytics event and marks the invitation as done in the onboarding, in two separate places.
 * Someone who was invited elsewhere can go on from here to enter another household's code.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { Explanation } from '../../components/sheets/Explanation';
import { track } from '../../core/analytics/track';
import { request } from '../../core/data/send';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { completeOnce, ONBOARDING_MUTATION } from '../../core/onboarding/onboardingProgress';
import { shareMessage } from '../../core/sharing/shareLink';
import { TEXT_DARK, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { useUser } from '../../core/user/useUser';
import { getImage } from '../../core/utils/images';
import { SettingsPage } from '../components/SettingsPage';

/**
 * Built once at module level, so each render passes the same source object to the image.
 */
const PICTURE = { uri: getImage('assets/images/larderix_household_members.png') };

/**
 * The event is recorded before the message is handed over, so it counts attempts to share and not
 * invitations that were really sent. It carries the household's id but not the invite code.
 */
function shareInvite(household: { id: string }, inviteCode: string) {
  track('SHARE', {
    content: 'household',
    medium: 'url',
    identifier: household.id,
  });
  return shareMessage(
    `Enter this code in the Larderix app on the Profile tab -> Household to join our household: ${inviteCode}`,
    { isPrivate: true },
  );
}

/** Shows the code with which others can join the household. */
export default function InviteToHouseholdContainer({
  navigation,
}: ScreenProps<'InviteToHouseholdContainer'>) {
  const household = useUser()?.household;
  // Undefined until the user and household are known; the page counts as loading as long as there
  // is no code.
  const inviteCode = household?.inviteCode;

  // Nothing here is awaited. The onboarding steps are therefore marked as soon as the button is
  // pressed, whatever the user then does with the message.
  const handleSendInvite = () => {
    if (!household || !inviteCode) return;
    shareInvite(household, inviteCode);
    // This step and the one sent below have different names, so they can't share one constant.
    // Failures of either are only logged, since they don't concern the invitation itself.
    completeOnce('INVITE_YOUR_HOUSEMATES').catch(logError);
    const onboardingStep = 'INVITE_TO_HOUSEHOLD';
    request(ONBOARDING_MUTATION, { onboardingStep, completed: true }).catch(logError);
  };

  return (
    <SettingsPage isLoading={!inviteCode}>
      <View style={styles.page}>
        <Image accessible={false} resizeMode="contain" source={PICTURE} style={styles.picture} />
        <Text accessibilityRole="header" style={styles.title}>
          Invite Your Housemates
        </Text>
        <View style={styles.codeFrame}>
          <Text selectable style={styles.code} testID="inviteCode">
            {inviteCode}
          </Text>
        </View>
        <Text style={styles.warning}>Do not share this code publicly</Text>
        <Explanation style={styles.text}>
          Share the code above with the people you live with to invite them to join your Larderix
          household.
        </Explanation>
        <ThemeButton onPress={handleSendInvite} style={styles.send} text="Send Invite" wide />
        <ThemeButtonText
          onPress={() => navigation.navigate('HouseholdInviteCodeContainer')}
          style={styles.join}
          text="Join a Different Household"
        />
      </View>
    </SettingsPage>
  );
}

const styles = StyleSheet.create({
  page: { alignItems: 'center', paddingHorizontal: 20 },
  picture: { height: 150, width: 200 },
  title: { ...TEXTS.page, marginTop: 8, textAlign: 'center' },
  codeFrame: {
    borderBottomColor: THEME_GREEN,
    borderBottomWidth: 2,
    marginTop: 24,
    paddingBottom: 6,
    paddingHorizontal: 12,
  },
  code: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 32, letterSpacing: 3 },
  warning: { ...TEXTS.aside, marginTop: 10 },
  text: { marginTop: 22 },
  send: { marginTop: 24 },
  join: { marginTop: 10, paddingVertical: 12 },
});
