import { useState } from 'react';
import { View } from 'react-native';
import { useDispatch } from 'react-redux';
import { SettingsRow } from '../../accounts/components/SettingsRow';
import { openTimePicker } from '../../components/pickers/openPickers';
import { PickerModal } from '../../components/pickers/PickerModal';
import { updateNotificationsEnabled } from '../../core/actions/settingsActions';
import { openSheet } from '../../core/sheets';
import { THEME_GREEN } from '../../core/theme/colors';
import { DAYS_OF_WEEK } from '../../core/utils/daysOfWeek';
import {
  hasNotificationPermissions,
  requestNotificationPermissions,
} from '../../core/utils/notificationPermissions';
import { dayHourFormat } from '../../core/utils/times';
import { QuestionFrame } from './QuestionFrame';

/** `dayOfWeek` is an index of `DAYS_OF_WEEK`. Hours run from 1 to 24, where 12 is midnight. */
export type Schedule = { dayOfWeek: number; dayHour: number };

async function allowNotifications() {
  if (!(await hasNotificationPermissions())) await requestNotificationPermissions();
}

/** Asks for the day and hour of the weekly reminder to plan meals. */
export function ScheduleMealPlanQuestionContainer({
  onSchedule,
}: {
  onSchedule: (schedule: Schedule) => void;
}) {
  const dispatch = useDispatch();
  const [day, setDay] = useState('Sunday');
  const [dayHour, setHour] = useState(10);

  const openDays = () =>
    openSheet(
      <PickerModal
        onValueChange={setDay}
        options={DAYS_OF_WEEK.map(name => ({ key: name, label: name, value: name }))}
        title="Day of the Week"
      />,
    );
  const setReminder = () => {
    // The reminder is saved even if the user doesn't allow notifications yet.
    allowNotifications().catch(() => undefined);
    dispatch(updateNotificationsEnabled());
    onSchedule({ dayOfWeek: DAYS_OF_WEEK.indexOf(day), dayHour });
  };
  return (
    <QuestionFrame
      button="Set Reminder"
      onNext={setReminder}
      question="When is a good time to do your meal planning?"
    >
      <View style={{ marginHorizontal: -20 }}>
        <SettingsRow
          hideArrow
          name="Day of the Week"
          onPress={openDays}
          value={day}
          valueColor={THEME_GREEN}
        />
        <SettingsRow
          hideArrow
          name="Time of Day"
          onPress={() => openTimePicker({ dayHours: true, timeOfDay: dayHour, onSelect: setHour })}
          value={dayHourFormat(dayHour)}
          valueColor={THEME_GREEN}
        />
      </View>
    </QuestionFrame>
  );
}
