import type { User } from '../graphql/context.ts';
import { memoize } from '../memoize.ts';
import { timeZoneOr } from './timeZones.ts';

/** Writes dates as "2026-03-31", which is their usual form in Sweden. */
const formatIn = memoize((timeZone: string) => new Intl.DateTimeFormat('sv-SE', { timeZone }));

/** Returns the date of a moment where the user is, such as "2026-03-31". */
export const localDate = ({ timeZone }: Pick<User, 'timeZone'>, moment: Date) =>
  formatIn(timeZoneOr('UTC', timeZone)).format(moment);

export const today = (user: Pick<User, 'timeZone'>) => localDate(user, new Date());

/** Returns a date such as "2026-03-31" in the form in which the dates of food are stored. */
export const storedDate = (date: string) => `${date}T00:00:00Z`;

export const storedToday = (user: Pick<User, 'timeZone'>) => storedDate(today(user));
