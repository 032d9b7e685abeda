import type { SelectedDays } from '../plans/components/SelectScheduleDates';

/** The days that are chosen, in their order. */
export const chosenDays = (days: SelectedDays) =>
  Object.keys(days)
    .map(Number)
    .filter(day => days[day])
    .sort((one, other) => one - other);
