import { DAY_MS } from './durations.ts';

/** Returns the time so many days ago, in the form in which times are stored. */
export const daysAgo = (days: number) => new Date(Date.now() - days * DAY_MS).toISOString();
