import { Component, type ComponentType, type ReactNode } from 'react';
import { openTimePicker } from '../../components/common/openPickers';
import { PickerModal } from '../../components/common/PickerModal';
import { openOptionsModal } from '../../core/actions/modalActions';
import { appStore } from '../../core/store/appStore';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import {
  type WithUpdateNotificationPreferencesMutation,
  withUpdateNotificationPreferencesMutation,
} from '../../core/user/withUpdateUser';
import { type WithUserQuery, withUserQuery } from '../../core/user/withUser';
import { DAYS_OF_WEEK } from '../../planTemplates/daysOfWeek';
import { savePreferences } from '../savePreferences';

const START_HOUR = 10;
// The sheet of the day picker has sunk by then.
const HOUR_PICKER_DELAY_MS = 700;
const CLEARED = -1;

type Schedule = { day?: number | null; hour?: number | null };

export type WithScheduleMealPlanner = {
  mealPlannerNotificationsEnabled: boolean;
  scheduleMealPlanDayOfWeek?: number | null;
  /** From 1 to 24: 12 is midnight, 24 noon. */
  scheduleMealPlanHour?: number | null;
  onToggle: (isOn: boolean) => void;
  onOpenDayOfWeekPicker: () => void;
  onOpenTimePicker: () => void;
};

type Props = WithUserQuery &
  WithUpdateNotificationPreferencesMutation & {
    children: (scheduling: WithScheduleMealPlanner) => ReactNode;
  };

class Scheduling extends Component<Props, { sent?: Schedule }> {
  /** What was sent counts until the user has been read again. */
  state: { sent?: Schedule } = {};

  private get schedule(): Schedule {
    if (this.state.sent) return this.state.sent;
    const { me } = this.props.userQuery.data ?? {};
    const stored = me?.notificationpreferencesSet?.edges[0]?.node;
    return { day: stored?.scheduleMealPlanDayOfWeek, hour: stored?.scheduleMealPlanHour };
  }

  private save = async (sent: Schedule) => {
    this.setState({ sent });
    try {
      await savePreferences(async () => {
        await this.props.updateNotificationPreferencesMutation({
          scheduleMealPlanDayOfWeek: sent.day ?? CLEARED,
          scheduleMealPlanHour: sent.hour ?? CLEARED,
        });
        ToastService.showToast('Meal Planner settings updated');
      });
    } catch (error) {
      showFailure(error);
    }
    this.setState(now => (now.sent === sent ? { sent: undefined } : null));
  };

  private openDayPicker = ({ thenHour }: { thenHour: boolean }) => {
    const onValueChange = (name: string) => {
      const day = DAYS_OF_WEEK.indexOf(name);
      this.save({ ...this.schedule, day });
      if (thenHour) setTimeout(this.openHourPicker, HOUR_PICKER_DELAY_MS);
    };
    const options = DAYS_OF_WEEK.map(name => ({ key: name, label: name, value: name }));
    const content = (
      <PickerModal onValueChange={onValueChange} options={options} title="Day of the Week" />
    );
    appStore.dispatch(openOptionsModal({ content }));
  };

  private openHourPicker = () => {
    // The one about the day would cover the wheels.
    ToastService.hideToasts();
    openTimePicker({
      dayHours: true,
      timeOfDay: this.schedule.hour || START_HOUR,
      onSelect: hour => this.save({ ...this.schedule, hour }),
    });
  };

  private onToggle = (isOn: boolean) => {
    if (isOn) this.openDayPicker({ thenHour: true });
    else this.save({});
  };

  render() {
    const { day, hour } = this.schedule;
    return this.props.children({
      mealPlannerNotificationsEnabled: typeof day === 'number' || !!hour,
      scheduleMealPlanDayOfWeek: day,
      scheduleMealPlanHour: hour,
      onToggle: this.onToggle,
      onOpenDayOfWeekPicker: () => this.openDayPicker({ thenHour: false }),
      onOpenTimePicker: this.openHourPicker,
    });
  }
}

const SchedulingWithData = withUserQuery(withUpdateNotificationPreferencesMutation(Scheduling));

/** Brings the weekly reminder to plan meals, with the steps that change it. */
export function withScheduleMealPlanner<Props extends WithScheduleMealPlanner>(
  Screen: ComponentType<Props>,
) {
  return function ScheduleMealPlanner(props: Omit<Props, keyof WithScheduleMealPlanner>) {
    return (
      <SchedulingWithData>
        {scheduling => <Screen {...(props as Props)} {...scheduling} />}
      </SchedulingWithData>
    );
  };
}
