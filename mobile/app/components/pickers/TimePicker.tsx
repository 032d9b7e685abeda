import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { pluralize } from '../../core/utils/units';
import { Wheel } from '../../platform/controls/Wheel';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';
import { useOnMount } from '../hooks/useOnMount';

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const START_MINUTES = 30 * MINUTE;

const HOURS = Array.from({ length: 10 }, (_, hours) => ({
  label: pluralize(hours, 'hour'),
  value: hours * HOUR,
}));
const MINUTES = Array.from({ length: 12 }, (_, index) => ({
  label: pluralize(5 * index, 'min'),
  value: 5 * index * MINUTE,
}));
const HOURS_OF_HALF_DAY = Array.from({ length: 12 }, (_, index) => ({
  label: String(index + 1),
  value: index + 1,
}));
const HALVES_OF_DAY = ['AM', 'PM'].map(half => ({ label: half, value: half }));

type Report = (value: number) => void;

/** Returns the rows with one more for a value that they lack, such as 37 minutes or 10 hours. */
const withRow = (rows: typeof HOURS, row: (typeof HOURS)[number]) =>
  rows.some(({ value }) => value === row.value)
    ? rows
    : [...rows, row].sort((one, other) => one.value - other.value);

function DurationPicker({
  onSelect,
  initialSeconds,
}: {
  onSelect?: Report;
  initialSeconds?: number;
}) {
  const seconds = initialSeconds ?? START_MINUTES;
  const [start] = useState({ hours: seconds - (seconds % HOUR), minutes: seconds % HOUR });
  const [duration, setDuration] = useState(start);

  useOnMount(() => {
    if (initialSeconds === undefined) onSelect?.(START_MINUTES);
  });

  const change = (part: Partial<typeof duration>) => {
    const next = { ...duration, ...part };
    setDuration(next);
    onSelect?.(next.hours + next.minutes);
  };

  return (
    <View style={styles.wheels}>
      <Wheel
        name="Hours"
        onChange={hours => change({ hours })}
        rows={withRow(HOURS, {
          label: pluralize(start.hours / HOUR, 'hour'),
          value: start.hours,
        })}
        value={duration.hours}
      />
      <Wheel
        name="Minutes"
        onChange={minutes => change({ minutes })}
        rows={withRow(MINUTES, {
          label: pluralize(Math.floor(start.minutes / MINUTE), 'min'),
          value: start.minutes,
        })}
        value={duration.minutes}
      />
    </View>
  );
}

function HourOfDayPicker({ onSelect, timeOfDay = 10 }: { onSelect?: Report; timeOfDay?: number }) {
  const [time, setTime] = useState(
    timeOfDay > 12 ? { hour: timeOfDay - 12, half: 'PM' } : { hour: timeOfDay, half: 'AM' },
  );

  useOnMount(() => onSelect?.(timeOfDay));

  const change = (part: Partial<typeof time>) => {
    const next = { ...time, ...part };
    setTime(next);
    onSelect?.(next.hour + (next.half === 'PM' ? 12 : 0));
  };

  return (
    <View style={[styles.wheels, styles.inMiddle]}>
      <Wheel
        fontSize={PLATFORM_STYLES.selectedHourFontSize}
        name="Hour"
        onChange={hour => change({ hour })}
        rows={HOURS_OF_HALF_DAY}
        value={time.hour}
      />
      <Wheel
        fontSize={PLATFORM_STYLES.selectedHourFontSize}
        name="AM or PM"
        onChange={half => change({ half })}
        rows={HALVES_OF_DAY}
        value={time.half}
      />
    </View>
  );
}

export type TimePickerProps = {
  /** Lets the user pick an hour of the day instead of a duration. */
  dayHours?: boolean;
  /**
   * Called with seconds or, with `dayHours`, with an hour from 1 to 24: 12 is midnight, and 24 is
   * noon.
   */
  onSelect?: Report;
  initialSeconds?: number;
  timeOfDay?: number;
};

export const TimePicker = ({ dayHours, initialSeconds, timeOfDay, onSelect }: TimePickerProps) =>
  dayHours ? (
    <HourOfDayPicker onSelect={onSelect} timeOfDay={timeOfDay} />
  ) : (
    <DurationPicker initialSeconds={initialSeconds} onSelect={onSelect} />
  );

const styles = StyleSheet.create({
  wheels: { flexDirection: 'row' },
  inMiddle: { paddingHorizontal: '25%' },
});
