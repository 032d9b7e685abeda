import { openTimePicker } from '../components/pickers/openPickers';
import { PickerModal } from '../components/pickers/PickerModal';
import { openSheet } from '../core/sheets';
import { ToastService } from '../core/toast/toastService';
import { updateNotificationPreferences } from '../core/user/updateUser';
import type { CurrentUser } from '../core/user/userCatalog';
import { useUser } from '../core/user/useUser';
import { DAYS_OF_WEEK } from '../core/utils/daysOfWeek';
import { usePreference } from './preferences';

const START_HOUR = 10;
// Waits until the sheet with the days has closed.
const HOUR_PICKER_DELAY_MS = 700;
const CLEARED = -1;

type Schedule = {
  day?: number | null;
  /** From 1 to 24: 12 is midnight, and 24 is noon. */
  hour?: number | null;
};

function scheduleOf(user?: CurrentUser | null): Schedule {
  const stored = user?.notificationpreferencesSet?.edges[0]?.node;
  return { day: stored?.scheduleMealPlanDayOfWeek, hour: stored?.scheduleMealPlanHour };
}

/** The weekly meal-planning reminder, and the functions that change it. */
export function useMealPlannerReminder() {
  const [schedule, saveSchedule] = usePreference(scheduleOf(useUser()));

  const save = (change: Schedule) =>
    saveSchedule({ ...schedule, ...change }, async user => {
      // The day and the hour can be set on different screens, so the value that isn't changed here
      // is read from the latest user.
      const { day, hour } = { ...scheduleOf(user), ...change };
      await updateNotificationPreferences({
        scheduleMealPlanDayOfWeek: day ?? CLEARED,
        scheduleMealPlanHour: hour ?? CLEARED,
      });
      ToastService.showToast('Meal Planner settings updated');
    });

  const openHourPicker = (chosen?: Schedule) => {
    // The toast that confirms the day would cover the hour picker.
    ToastService.hideToasts();
    openTimePicker({
      dayHours: true,
      timeOfDay: schedule.hour || START_HOUR,
      onSelect: hour => save({ ...chosen, hour }),
    });
  };

  const openDayPicker = (next?: (chosen: Schedule) => void) => {
    const onValueChange = (name: string) => {
      const chosen = { day: DAYS_OF_WEEK.indexOf(name) };
      save(chosen);
      if (next) setTimeout(next, HOUR_PICKER_DELAY_MS, chosen);
    };
    const options = DAYS_OF_WEEK.map(name => ({ key: name, label: name, value: name }));
    const content = (
      <PickerModal onValueChange={onValueChange} options={options} title="Day of the Week" />
    );
    openSheet(content);
  };

  return {
    ...schedule,
    isOn: typeof schedule.day === 'number' || !!schedule.hour,
    toggle: (isOn: boolean) => {
      if (isOn) openDayPicker(openHourPicker);
      else save({ day: null, hour: null });
    },
    openDayPicker: () => openDayPicker(),
    openHourPicker: () => openHourPicker(),
  };
}
