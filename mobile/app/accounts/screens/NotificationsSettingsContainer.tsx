import type { ReactNode } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { ThemeSwitch } from '../../components/buttons/ThemeSwitch';
import { Explanation } from '../../components/sheets/Explanation';
import { updateUserSetting } from '../../core/actions/settingsActions';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { openSheet } from '../../core/sheets';
import { GREEN_GROUND, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { updateNotificationPreferences } from '../../core/user/updateUser';
import type { CurrentUser } from '../../core/user/userCatalog';
import { useUser } from '../../core/user/useUser';
import { DAYS_OF_WEEK } from '../../core/utils/daysOfWeek';
import { dayHourFormat } from '../../core/utils/times';
import { DinnerTonightModal } from '../components/DinnerTonightModal';
import { SettingsPage } from '../components/SettingsPage';
import { SettingsRow } from '../components/SettingsRow';
import { usePreference } from '../preferences';
import { useMealPlannerReminder } from '../useMealPlannerReminder';
import { useNotificationPermission } from '../useNotificationPermission';

const SWITCHES = [
  'newPurchasesEmailEnabled',
  'expiringPurchasesEmailEnabled',
  'productUpdatesEmailEnabled',
  'onboardingTipsEmailEnabled',
  'newPurchasesEnabled',
  'expiringPurchases',
] as const;
type Switch = (typeof SWITCHES)[number];

function preferencesOf(user?: CurrentUser | null) {
  const stored = user?.notificationpreferencesSet?.edges[0]?.node;
  return {
    dinnerNowWeekdays: [...(stored?.dinnerNowWeekdays ?? [])],
    switches: Object.fromEntries(SWITCHES.map(name => [name, stored?.[name] ?? false])),
  };
}

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <>
    <Text accessibilityRole="header" style={styles.sectionTitle}>
      {title}
    </Text>
    {children}
  </>
);

const PushPrompt = ({ onAllow }: { onAllow: () => void }) => (
  <View style={styles.prompt}>
    <Image
      accessible={false}
      source={require('../../../assets/images/push-notifications.png')}
      style={{ height: 130, width: 200 }}
    />
    <Explanation style={styles.promptText}>
      Turn on push notifications and never miss out again what to cook with the food you have.
    </Explanation>
    <ThemeButton onPress={onAllow} style={{ flexGrow: 0 }} text="Allow notifications" />
  </View>
);

export default function NotificationsSettingsContainer({
  navigation,
}: ScreenProps<'NotificationsSettingsContainer'>) {
  const dispatch = useDispatch();
  const me = useUser();
  const { notificationsEnabled, onRequestNotifications } = useNotificationPermission();
  const reminder = useMealPlannerReminder();
  const [switches, save] = usePreference(preferencesOf(me).switches);

  const toggleOption = (name: Switch) => {
    const change = { [name]: !switches[name] };
    save({ ...switches, ...change }, user => {
      // The mutation needs all switches. The others are read again here, since they may have
      // changed since the screen opened.
      const { dinnerNowWeekdays, switches: stored } = preferencesOf(user);
      return updateNotificationPreferences({ dinnerNowWeekdays, ...stored, ...change });
    });
  };

  const renderSwitch = (name: Switch, label: string, section: string) => (
    <SettingsRow
      control={
        <ThemeSwitch
          name={`${label}, ${section}`}
          onValueChange={() => toggleOption(name)}
          value={switches[name]}
        />
      }
      name={label}
    />
  );

  const { day, hour } = reminder;
  const schedule = typeof day === 'number' && hour && `${DAYS_OF_WEEK[day]} ${dayHourFormat(hour)}`;

  return (
    <SettingsPage isLoading={!me} title="Notifications">
      <Section title="E-mails">
        <SettingsRow
          hideArrow
          name="Ideas For Dinner"
          onPress={() => openSheet(<DinnerTonightModal />)}
          value="Edit Frequency"
          valueColor={THEME_GREEN}
        />
        {renderSwitch('newPurchasesEmailEnabled', 'New Purchases', 'E-mails')}
        {renderSwitch('expiringPurchasesEmailEnabled', 'Expiring Purchases', 'E-mails')}
        {renderSwitch('productUpdatesEmailEnabled', 'Product Updates', 'E-mails')}
        {renderSwitch('onboardingTipsEmailEnabled', 'Onboarding Tips', 'E-mails')}
      </Section>
      {notificationsEnabled ? (
        <Section title="Push Notifications">
          {renderSwitch('newPurchasesEnabled', 'New Purchases', 'Push Notifications')}
          {renderSwitch('expiringPurchases', 'Expiring Purchases', 'Push Notifications')}
          {reminder.isOn ? (
            <SettingsRow
              name="Shopping Reminder"
              onPress={() => navigation.navigate('MealPlannerReminderContainer')}
              value={schedule ? schedule.toUpperCase() : undefined}
              valueColor={THEME_GREEN}
            />
          ) : (
            <SettingsRow
              control={
                <ThemeSwitch
                  name="Shopping Reminder"
                  onValueChange={reminder.toggle}
                  value={false}
                />
              }
              name="Shopping Reminder"
            />
          )}
        </Section>
      ) : (
        <PushPrompt onAllow={onRequestNotifications} />
      )}
      <Section title="Reminders">
        <SettingsRow
          control={
            <ThemeSwitch
              name="Update Pantry"
              onValueChange={value =>
                dispatch(updateUserSetting({ name: 'updatePantryPromptEnabled', value }))
              }
              value={!!me?.userSetting?.updatePantryPromptEnabled}
            />
          }
          name="Update Pantry"
        />
      </Section>
    </SettingsPage>
  );
}

const styles = StyleSheet.create({
  sectionTitle: { ...TEXTS.title, marginHorizontal: 20, marginTop: 25, paddingBottom: 4 },
  prompt: {
    alignItems: 'center',
    backgroundColor: GREEN_GROUND,
    borderRadius: 16,
    margin: 20,
    marginBottom: 5,
    padding: 20,
  },
  promptText: { marginVertical: 12 },
});
