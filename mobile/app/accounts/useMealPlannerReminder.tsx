import { openTimePicker } from '../components/pickers/openPickers';
import { PickerModal } from '../components/pickers/PickerModal';
import { openSheet } from '../core/sheets';
import { ToastService } from '../core/toast/toastService';
import { changeSettings, preferencesOf } from '../core/user/changeSettings';
import { useUser } from '../core/user/useUser';
import { DAYS_OF_WEEK } from '../core/utils/daysOfWeek';

const START_HOUR = 10;
// Waits until the sheet with the days has closed.
const HOUR_PICKER_DELAY_MS = 700;

type Schedule = {
  day?: number | null;
  /** From 1 to 24: 12 is midnight, and 24 is noon. */
  hour?: number | null;
};

/** The toast that confirms the last choice would cover the next picker. */
const hideConfirmation = () => ToastService.hideToasts();

/** The weekly meal-planning reminder, and the functions that change it. */
export function useMealPlannerReminder() {
  const { scheduleMealPlanDayOfWeek: day, scheduleMealPlanHour: hour } = preferencesOf(useUser());

  // The day and the hour can be set on different devices, so only what was chosen here is sent.
  const save = async (chosen: Schedule) => {
    const isSaved = await changeSettings('notifications', {
      ...('day' in chosen && { scheduleMealPlanDayOfWeek: chosen.day }),
      ...('hour' in chosen && { scheduleMealPlanHour: chosen.hour }),
    });
    if (isSaved) ToastService.showToast('Meal Planner settings updated');
  };

  const openHourPicker = (chosen?: Schedule) => {
    hideConfirmation();
    openTimePicker({
      dayHours: true,
      timeOfDay: hour || START_HOUR,
      onSelect: selected => save({ ...chosen, hour: selected }),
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
    hideConfirmation();
    openSheet(content);
  };

  return {
    day,
    hour,
    isOn: typeof day === 'number' || !!hour,
    toggle: (isOn: boolean) => {
      if (isOn) openDayPicker(openHourPicker);
      else save({ day: null, hour: null });
    },
    openDayPicker: () => openDayPicker(),
    openHourPicker: () => openHourPicker(),
  };
}
