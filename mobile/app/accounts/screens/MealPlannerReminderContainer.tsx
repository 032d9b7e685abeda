import { View } from 'react-native';
import { ThemeSwitch } from '../../components/common/ThemeSwitch';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { FAINT_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { type WithUserQuery, withUserQuery } from '../../core/user/withUser';
import { DAYS_OF_WEEK } from '../../core/utils/daysOfWeek';
import { dayHourFormat } from '../../core/utils/format';
import { SettingsPage } from '../components/SettingsPage';
import { SettingsRow } from '../components/SettingsRow';
import {
  type WithScheduleMealPlanner,
  withScheduleMealPlanner,
} from '../components/withScheduleMealPlanner';

type Props = ScreenProps<'MealPlannerReminderContainer'> & WithUserQuery & WithScheduleMealPlanner;

export function MealPlannerReminderContainer({
  userQuery,
  mealPlannerNotificationsEnabled: isOn,
  scheduleMealPlanDayOfWeek: day,
  scheduleMealPlanHour: hour,
  onToggle,
  onOpenDayOfWeekPicker,
  onOpenTimePicker,
}: Props) {
  const hasDay = typeof day === 'number';
  return (
    <SettingsPage isLoading={!userQuery.data} title="Shopping Reminder">
      <SettingsRow
        disabled={!isOn}
        hideArrow
        name="Day of the Week"
        onPress={onOpenDayOfWeekPicker}
        value={hasDay ? DAYS_OF_WEEK[day].toUpperCase() : 'SUNDAY'}
        valueColor={hasDay ? THEME_GREEN : FAINT_GRAY}
      />
      <SettingsRow
        disabled={!isOn}
        hideArrow
        name="Hour of the Day"
        onPress={onOpenTimePicker}
        value={hour ? dayHourFormat(hour) : '10:00 AM'}
        valueColor={hour ? THEME_GREEN : FAINT_GRAY}
      />
      <SettingsRow
        control={
          // While the reminder is off, the whole row can be pressed to turn it on.
          <View pointerEvents={isOn ? 'auto' : 'none'}>
            <ThemeSwitch name="Enabled" onValueChange={onToggle} value={isOn} />
          </View>
        }
        name="Enabled"
        onPress={isOn ? undefined : () => onToggle(true)}
      />
    </SettingsPage>
  );
}

export default withScheduleMealPlanner(withUserQuery(MealPlannerReminderContainer));
