import type { SelectedDays } from '../plans/components/SelectScheduleDates';

/** Returns the selected days in ascending order. */
export const chosenDays = (days: SelectedDays) =>
  Object.keys(days)
    .map(Number)
    .filter(day => days[day])
    .sort((one, other) => one - other);
