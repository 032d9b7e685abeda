import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useEffect } from 'react';
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useNotificationPermission } from '../../accounts/useNotificationPermission';
import { ThemeButton, ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { track } from '../../core/analytics/track';
import { closeScreen } from '../../core/navigation/closeScreen';
import type { ScreenProps } from '../../core/navigation/routeParams';
import {
  getOnboardingStatus,
  ONBOARDING_STEPS_MAPPING,
} from '../../core/onboarding/onboardingSteps';
import { GREEN_TEXT, LINE_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { showFailure } from '../../core/toast/failures';
import { useUser } from '../../core/user/useUser';
import { acceptExpirationReminders } from '../acceptExpirationReminders';
import { ONBOARDING_CHECKLIST_ITEMS } from '../checklist/checklistCards';
import { NAVIGATION_ACTIONS } from '../checklist/startStep';

/** Explains one step of the checklist, and opens the screen for it. */
export default function OnboardingChecklistDetail({
  route,
}: ScreenProps<'OnboardingChecklistDetail'>) {
  const { step } = route.params;
  const { picture, title, content, ctaButtons } = ONBOARDING_CHECKLIST_ITEMS[step];
  const status = getOnboardingStatus(useUser()?.onboardingstepSet?.edges);
  const isCompleted = status[ONBOARDING_STEPS_MAPPING[step]];
  const asksYesOrNo = step === 'LEAVE_A_REVIEW';
  const { onRequestNotifications } = useNotificationPermission();
  useEffect(() => track('VIEWED_ONBOARDING_CHECKLIST_STEP', { name: step }), [step]);

  const close = () => closeScreen(route);
  const turnOnReminders = async () => {
    if (!(await onRequestNotifications())) return;
    await acceptExpirationReminders();
    close();
  };
  const start = async (button: number) => {
    track('STARTED_ONBOARDING_CHECKLIST_STEP', { name: step });
    try {
      if (step === 'ACCEPT_EXPIRATION_WAIVER') await turnOnReminders();
      else await NAVIGATION_ACTIONS[step][button](close);
    } catch (error) {
      showFailure(error);
    }
  };

  return (
    <View style={styles.screen}>
      <SimpleHeader
        right={isCompleted && <FontAwesome color={THEME_GREEN} name="check-circle" size={24} />}
        title={isCompleted ? 'Completed' : undefined}
        titleStyle={styles.state}
      />
      <ScrollView contentContainerStyle={styles.content}>
        <Image accessible={false} source={picture} style={styles.picture} />
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {content.map(tip => (
          <View key={tip.text} style={styles.tip}>
            <Image accessible={false} source={tip.picture} style={styles.tipPicture} />
            <Text style={styles.tipText}>{tip.text}</Text>
          </View>
        ))}
      </ScrollView>
      <View style={[styles.buttons, asksYesOrNo && styles.noAndYes]}>
        {ctaButtons.map((text, place) => {
          const Button = place === 0 ? ThemeButton : ThemeButtonOutline;
          return <Button key={text} onPress={() => start(place)} text={text} wide={!asksYesOrNo} />;
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  state: { color: GREEN_TEXT },
  content: { alignSelf: 'center', maxWidth: 640, padding: 20, width: '100%' },
  picture: { alignSelf: 'center', height: 96, width: 96 },
  title: { ...TEXTS.page, marginBottom: 28, marginTop: 16, textAlign: 'center' },
  tip: { alignItems: 'center', flexDirection: 'row', gap: 20, marginBottom: 24 },
  tipPicture: { height: 44, width: 44 },
  tipText: { ...TEXTS.text, flex: 1, lineHeight: 23 },
  buttons: {
    alignSelf: 'center',
    borderTopColor: LINE_GRAY,
    borderTopWidth: 1,
    gap: 12,
    maxWidth: 640,
    padding: 20,
    width: '100%',
  },
  // As in the sheet that asks the same question, "yes" is on the right.
  noAndYes: { flexDirection: 'row-reverse', gap: 16 },
});
