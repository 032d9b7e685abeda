import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import dayjs from '../../core/utils/dayjs';
import { Wheel } from '../../platform/controls/Wheel';
import { useOnMount } from '../hooks/useOnMount';
import { DATE_TEXT_PATTERN } from './pickedDate';

const YEARS_BACK = 10;
const YEARS = 20;

const MONTHS = Array.from({ length: 12 }, (_, month) => ({
  label: dayjs(new Date(2000, month)).format('MMMM'),
  value: month,
}));

type DayOfYear = { day: number; month: number; year: number };

const daysInMonth = ({ month, year }: DayOfYear) => dayjs(new Date(year, month)).daysInMonth();

const toDateText = ({ day, month, year }: DayOfYear) =>
  dayjs(new Date(year, month, day)).format(DATE_TEXT_PATTERN);

/** Whoever turns the wheel from December to January means the coming January. */
const yearOf = (month: number, today: DayOfYear) =>
  today.month - month >= 6 ? today.year + 1 : today.year;

const numbered = (first: number, count: number) =>
  Array.from({ length: count }, (_, index) => ({
    label: String(first + index),
    value: first + index,
  }));

type Props = {
  /** Called with today's date when the wheels appear. */
  setInitialDate?: (dateText: string) => void;
  onSelect?: (dateText: string) => void;
};

export function DatePicker({ setInitialDate, onSelect }: Props) {
  const [today] = useState(() => {
    const now = new Date();
    return { day: now.getDate(), month: now.getMonth(), year: now.getFullYear() };
  });
  const [date, setDate] = useState(today);
  const [hasChosenYear, setChosenYear] = useState(false);

  useOnMount(() => setInitialDate?.(toDateText(today)));

  const change = (part: Partial<DayOfYear>) => {
    const chosen = { ...date, ...part };
    const next = { ...chosen, day: Math.min(chosen.day, daysInMonth(chosen)) };
    setDate(next);
    onSelect?.(toDateText(next));
  };
  const changeMonth = (month: number) =>
    change({ month, ...(!hasChosenYear && { year: yearOf(month, today) }) });
  const changeYear = (year: number) => {
    setChosenYear(true);
    change({ year });
  };

  return (
    <View style={styles.wheels}>
      <Wheel name="Month" onChange={changeMonth} rows={MONTHS} value={date.month} />
      <Wheel
        name="Day"
        onChange={day => change({ day })}
        rows={numbered(1, daysInMonth(date))}
        value={date.day}
      />
      <Wheel
        name="Year"
        onChange={changeYear}
        rows={numbered(today.year - YEARS_BACK, YEARS)}
        value={date.year}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  wheels: { flexDirection: 'row' },
});
