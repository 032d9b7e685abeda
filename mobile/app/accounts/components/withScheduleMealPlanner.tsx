import { openTimePicker } from '../../components/common/openPickers';
import { PickerModal } from '../../components/common/PickerModal';
import { openOptionsModal } from '../../core/actions/modalActions';
import { appStore } from '../../core/store/appStore';
import { ToastService } from '../../core/toast/toastService';
import { useUpdateNotificationPreferences } from '../../core/user/withUpdateUser';
import { useUser } from '../../core/user/withUser';
import { withHook } from '../../core/withHook';
import { DAYS_OF_WEEK } from '../../planTemplates/daysOfWeek';
import { usePreference } from '../preferences';

const START_HOUR = 10;
// The sheet of the day picker has sunk by then.
const HOUR_PICKER_DELAY_MS = 700;
const CLEARED = -1;

type Schedule = {
  day?: number | null;
  /** From 1 to 24: 12 is midnight, 24 noon. */
  hour?: number | null;
};

function useMealPlannerReminder() {
  const { userQuery } = useUser();
  const { updateNotificationPreferencesMutation } = useUpdateNotificationPreferences();
  const stored = userQuery.data?.me?.notificationpreferencesSet?.edges[0]?.node;
  const [schedule, saveSchedule] = usePreference<Schedule>({
    day: stored?.scheduleMealPlanDayOfWeek,
    hour: stored?.scheduleMealPlanHour,
  });

  const save = (changed: Schedule) =>
    saveSchedule(changed, async () => {
      await updateNotificationPreferencesMutation({
        scheduleMealPlanDayOfWeek: changed.day ?? CLEARED,
        scheduleMealPlanHour: changed.hour ?? CLEARED,
      });
      ToastService.showToast('Meal Planner settings updated');
    });

  const openHourPicker = ({ day, hour }: Schedule) => {
    // The one about the day would cover the wheels.
    ToastService.hideToasts();
    openTimePicker({
      dayHours: true,
      timeOfDay: hour || START_HOUR,
      onSelect: chosen => save({ day, hour: chosen }),
    });
  };

  const openDayPicker = (next?: (changed: Schedule) => void) => {
    const onValueChange = (name: string) => {
      const changed = { ...schedule, day: DAYS_OF_WEEK.indexOf(name) };
      save(changed);
      if (next) setTimeout(next, HOUR_PICKER_DELAY_MS, changed);
    };
    const options = DAYS_OF_WEEK.map(name => ({ key: name, label: name, value: name }));
    const content = (
      <PickerModal onValueChange={onValueChange} options={options} title="Day of the Week" />
    );
    appStore.dispatch(openOptionsModal({ content }));
  };

  return {
    mealPlannerNotificationsEnabled: typeof schedule.day === 'number' || !!schedule.hour,
    scheduleMealPlanDayOfWeek: schedule.day,
    scheduleMealPlanHour: schedule.hour,
    onToggle: (isOn: boolean) => {
      if (isOn) openDayPicker(openHourPicker);
      else save({});
    },
    onOpenDayOfWeekPicker: () => openDayPicker(),
    onOpenTimePicker: () => openHourPicker(schedule),
  };
}

export type WithScheduleMealPlanner = ReturnType<typeof useMealPlannerReminder>;

/** Brings the weekly reminder to plan meals, with the steps that change it. */
export const withScheduleMealPlanner = withHook(useMealPlannerReminder);
