import { MAILS } from 'backend/schema/words';
import type { ReactNode } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { ThemeSwitch } from '../../components/buttons/ThemeSwitch';
import { Explanation } from '../../components/sheets/Explanation';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { openSheet } from '../../core/sheets';
import { GREEN_GROUND, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { changeSettings, preferencesOf } from '../../core/user/changeSettings';
import { useUser } from '../../core/user/useUser';
import { DAYS_OF_WEEK } from '../../core/utils/daysOfWeek';
import { dayHourFormat } from '../../core/utils/times';
import { notifications } from '../../platform/services/notifications';
import { DinnerTonightModal } from '../components/DinnerTonightModal';
import { SettingsPage } from '../components/SettingsPage';
import { SettingsRow } from '../components/SettingsRow';
import { promptToRegister } from '../promptToRegister';
import { useMealPlannerReminder } from '../useMealPlannerReminder';
import { useNotificationPermission } from '../useNotificationPermission';

type Switch = keyof typeof MAILS | 'newPurchasesEnabled' | 'expiringPurchases';

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <>
    <Text accessibilityRole="header" style={styles.sectionTitle}>
      {title}
    </Text>
    {children}
  </>
);

type SwitchRowProps = { name: Switch; label: string; section: string };

function SwitchRow({ name, label, section }: SwitchRowProps) {
  const switches = preferencesOf(useUser());
  return (
    <SettingsRow
      control={
        <ThemeSwitch
          name={`${label}, ${section}`}
          onValueChange={isOn => changeSettings('notifications', { [name]: isOn })}
          value={!!switches[name]}
        />
      }
      name={label}
    />
  );
}

/** Switches the reminder on, and then shows when it comes. */
function ShoppingReminder({ onEdit }: { onEdit: () => void }) {
  const { isOn, toggle, day, hour } = useMealPlannerReminder();
  if (!isOn) {
    return (
      <SettingsRow
        control={<ThemeSwitch name="Shopping Reminder" onValueChange={toggle} value={false} />}
        name="Shopping Reminder"
      />
    );
  }
  const schedule = typeof day === 'number' && hour && `${DAYS_OF_WEEK[day]} ${dayHourFormat(hour)}`;
  return (
    <SettingsRow
      name="Shopping Reminder"
      onPress={onEdit}
      value={schedule ? schedule.toUpperCase() : undefined}
      valueColor={THEME_GREEN}
    />
  );
}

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
  const me = useUser();
  const { notificationsEnabled, onRequestNotifications } = useNotificationPermission();
  return (
    <SettingsPage isLoading={!me} title="Notifications">
      <Section title="E-mails">
        {me && !me.email && (
          <SettingsRow
            name="Add your e-mail address to get these"
            onPress={() => promptToRegister() || navigation.navigate('EditEmailContainer')}
          />
        )}
        <SettingsRow
          hideArrow
          name="Ideas For Dinner"
          onPress={() => openSheet(<DinnerTonightModal />)}
          value="Edit Frequency"
          valueColor={THEME_GREEN}
        />
        {Object.entries(MAILS).map(([name, label]) => (
          <SwitchRow key={name} label={label} name={name as Switch} section="E-mails" />
        ))}
      </Section>
      {notificationsEnabled ? (
        <Section title="Push Notifications">
          <SwitchRow
            label="New Purchases"
            name="newPurchasesEnabled"
            section="Push Notifications"
          />
          <SwitchRow
            label="Expiring Purchases"
            name="expiringPurchases"
            section="Push Notifications"
          />
          <ShoppingReminder onEdit={() => navigation.navigate('MealPlannerReminderContainer')} />
        </Section>
      ) : (
        <PushPrompt onAllow={onRequestNotifications} />
      )}
      {!notifications.arriveHere && (
        <Explanation style={styles.note}>
          Push notifications arrive on the phones on which you are signed in, not in this browser.
        </Explanation>
      )}
      <Section title="Reminders">
        <SettingsRow
          control={
            <ThemeSwitch
              name="Update Pantry"
              onValueChange={updatePantryPromptEnabled =>
                changeSettings('userSetting', { updatePantryPromptEnabled })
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
  note: { alignSelf: 'center', margin: 20, marginBottom: 0 },
});
