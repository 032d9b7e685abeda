import { Subject } from 'rxjs';

/** The back end numbers all changes. These are the last ones in each area of what a household shares. */
export type News = { householdId: string; changes: Readonly<Record<string, number>> };

/** The number of the last change that an answer contains, and the areas that it tells about. */
export type Age = { number: number; areas: readonly string[] };

let latest: News | undefined;

const newestNumber = (news?: News) => Math.max(0, ...Object.values(news?.changes ?? {}));

export const changesHeard = new Subject<void>();

/** The user is in another household now. */
export const householdChanged = new Subject<void>();

/**
 * The same news can reach a device several times, and late. Returns the areas that have changed since
 * the last news of this session.
 */
export function hearNews(news: News) {
  const before = latest;
  const isNew = newestNumber(news) > newestNumber(before);
  if (isNew) latest = news;
  if (isNew && before && before.householdId !== news.householdId) householdChanged.next();
  // Also when nothing is new: queries that have failed try again now.
  changesHeard.next();
  if (!isNew || !before) return [];
  return Object.keys(news.changes).filter(area => news.changes[area] !== before.changes[area]);
}

/** The last change in an area that this device knows of, for what is meant for all that the user sees. */
export const lastKnownChange = (area: string) => latest?.changes[area] ?? 0;

/** Whether something in the answer has changed since. */
export const isOutdated = ({ number, areas }: Age) =>
  areas.some(area => number < lastKnownChange(area));

export function forgetNews() {
  latest = undefined;
}
