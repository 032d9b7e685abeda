import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { CloseButton } from '../../components/buttons/CloseButton';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { CustomImage } from '../../components/pictures/CustomImage';
import { Explanation } from '../../components/sheets/Explanation';
import { completeOnboardingStep } from '../../core/actions/onboardingActions';
import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import { getOnboardingStatus } from '../../core/onboarding/onboardingSteps';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { useUser } from '../../core/user/useUser';
import { getImage } from '../../core/utils/images';

/**
 * Suggests inviting others to a user who is alone in the household. Once closed, it never appears
 * again.
 */
export function InviteMorePeopleCard() {
  const dispatch = useDispatch();
  const user = useUser();
  const [isClosed, setClosed] = useState(false);
  const isAlone = (user?.household?.users?.edges.length ?? 0) < 2;
  const wasClosed = getOnboardingStatus(user?.onboardingstepSet?.edges).inviteMorePeopleCard;
  if (!user || !isAlone || wasClosed || isClosed) return <View />;

  const close = () => {
    setClosed(true);
    dispatch(completeOnboardingStep('INVITE_MORE_PEOPLE_CARD'));
  };
  const invite = () => {
    track('BANNER_PRESSED', { name: 'InviteMorePeople' });
    NavigationService.navigate('InviteToHouseholdContainer');
  };
  return (
    <View style={styles.card}>
      <CustomImage
        resizeMode="contain"
        source={{ uri: getImage('assets/images/larderix_household_members.png') }}
        style={styles.picture}
      />
      <Text accessibilityRole="header" style={styles.title}>
        Invite Your Housemates
      </Text>
      <Explanation>
        Invite the people you live with and share the same shopping list across all devices.
      </Explanation>
      <ThemeButton onPress={invite} style={styles.button} text="SEND INVITE" />
      <CloseButton onPress={close} style={styles.close} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    borderColor: LINE_GRAY,
    borderRadius: 10,
    borderWidth: 1,
    gap: 12,
    margin: 20,
    padding: 20,
  },
  picture: { height: 110, width: 220 },
  title: TEXTS.title,
  button: { flexGrow: 0, minHeight: 45, marginTop: 4, paddingHorizontal: 30 },
  close: { position: 'absolute', right: 14, top: 14 },
});
