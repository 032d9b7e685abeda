import { View } from 'react-native';
import { ThemeSwitch } from '../../components/buttons/ThemeSwitch';
import { FAINT_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { useUser } from '../../core/user/useUser';
import { DAYS_OF_WEEK } from '../../core/utils/daysOfWeek';
import { dayHourFormat } from '../../core/utils/times';
import { SettingsPage } from '../components/SettingsPage';
import { SettingsRow } from '../components/SettingsRow';
import { useMealPlannerReminder } from '../useMealPlannerReminder';

export default function MealPlannerReminderContainer() {
  const { isOn, day, hour, toggle, openDayPicker, openHourPicker } = useMealPlannerReminder();
  const hasDay = typeof day === 'number';
  return (
    <SettingsPage isLoading={!useUser()} title="Shopping Reminder">
      <SettingsRow
        disabled={!isOn}
        hideArrow
        name="Day of the Week"
        onPress={openDayPicker}
        value={hasDay ? DAYS_OF_WEEK[day].toUpperCase() : 'SUNDAY'}
        valueColor={hasDay ? THEME_GREEN : FAINT_GRAY}
      />
      <SettingsRow
        disabled={!isOn}
        hideArrow
        name="Hour of the Day"
        onPress={openHourPicker}
        value={hour ? dayHourFormat(hour) : '10:00 AM'}
        valueColor={hour ? THEME_GREEN : FAINT_GRAY}
      />
      <SettingsRow
        control={
          // While the reminder is off, the whole row can be pressed to turn it on.
          <View pointerEvents={isOn ? 'auto' : 'none'}>
            <ThemeSwitch name="Enabled" onValueChange={toggle} value={isOn} />
          </View>
        }
        name="Enabled"
        onPress={isOn ? undefined : () => toggle(true)}
      />
    </SettingsPage>
  );
}
