import { Subject } from 'rxjs';
import { serverTime } from './serverTime';

/**
 * The back end numbers all changes. For each area of the household's data, this holds the number of
 * the latest change.
 */
export type News = { householdId: string; changes: Readonly<Record<string, number>> };

/** The number of the latest change that an answer includes, and the areas that it reads from. */
export type Age = { number: number; areas: readonly string[] };

let latest: News | undefined;
let heardAt: number | undefined;
let ownHousehold: string | undefined;

export const changesHeard = new Subject<void>();

/** Emits when the user has moved to another household. */
export const householdChanged = new Subject<void>();

/**
 * The same news can arrive several times, and late. The answer to an own change can also overtake the
 * news about what happened before it, so each area is compared by itself. Returns the areas that have
 * changed since the latest news.
 */
export function hearNews(news: News) {
  heardAt = serverTime();
  const before = latest;
  const newAreas = Object.keys(news.changes).filter(
    area => news.changes[area] > (before?.changes[area] ?? 0),
  );
  if (newAreas.length > 0) {
    const hasMoved = ownHousehold !== undefined && ownHousehold !== news.householdId;
    const changes = newAreas.map(area => [area, news.changes[area]]);
    latest = { ...news, changes: { ...before?.changes, ...Object.fromEntries(changes) } };
    ownHousehold = news.householdId;
    if (hasMoved) householdChanged.next();
  }
  // Emits even when nothing is new, so that failed queries try again.
  changesHeard.next();
  return before ? newAreas : [];
}

/** The number of the latest change in an area that this device has heard of. */
export const lastKnownChange = (area: string) => latest?.changes[area] ?? 0;

/** Whether the data in the answer have changed since it was read. */
export const isOutdated = ({ number, areas }: Age) =>
  areas.some(area => number < lastKnownChange(area));

/**
 * Whether somebody has already changed the same areas again when the answer to a change arrives. It
 * was sent before that, so what it contains may be outdated.
 */
export function isSuperseded({ changes }: News) {
  const own = Math.max(0, ...Object.values(changes));
  return Object.keys(changes).some(area => changes[area] === own && lastKnownChange(area) > own);
}

/** The time up to which this device has heard of all changes. It is kept for the next start. */
export const getHeardAt = () => heardAt;
export const restoreHeardAt = (time?: number) => {
  heardAt ??= time;
};

export const hasHeardNews = () => latest !== undefined;

/** The household of the cached answers, if it is known. */
export const getOwnHousehold = () => ownHousehold;
export const restoreOwnHousehold = (householdId: string) => {
  ownHousehold = householdId;
};

export function forgetNews() {
  latest = undefined;
  heardAt = undefined;
  ownHousehold = undefined;
}
