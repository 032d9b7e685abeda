import { Subject } from 'rxjs';
import { serverTime } from './serverTime';

/**
 * The back end numbers all changes. For each area of the household's data, this holds the number of
 * the latest change.
 */
export type News = { householdId: string; changes: Readonly<Record<string, number>> };

/** The number of the latest change that an answer includes, and the areas that it reads from. */
export type AnswerVersion = { number: number; areas: readonly string[] };

let latest: News | undefined;

type StoredNews = {
  /** The household of the cached answers. */
  householdId?: string;
  /** The time up to which this device has heard of all changes. */
  heardAt?: number;
};

/** Is also kept for the next start. */
let known: StoredNews = {};

export const newsReceived = new Subject<void>();

/** Emits when the user has moved to another household. */
export const householdChanged = new Subject<void>();

/**
 * The same news can arrive several times, and late. The answer to an own change can also overtake
 * the news about what happened before it, so each area is compared by itself. Returns the areas
 * that have changed since the latest news.
 */
export function receiveNews(news: News) {
  known = { ...known, heardAt: serverTime() };
  const before = latest;
  const newAreas = Object.keys(news.changes).filter(
    area => news.changes[area] > (before?.changes[area] ?? 0),
  );
  if (newAreas.length > 0) {
    const hasMoved = known.householdId !== undefined && known.householdId !== news.householdId;
    const changes = newAreas.map(area => [area, news.changes[area]]);
    latest = { ...news, changes: { ...before?.changes, ...Object.fromEntries(changes) } };
    known = { ...known, householdId: news.householdId };
    if (hasMoved) householdChanged.next();
  }
  // Emits even when nothing is new, so that failed queries try again.
  newsReceived.next();
  return before ? newAreas : [];
}

/** The number of the latest change in an area that this device knows of. */
export const lastKnownChange = (area: string) => latest?.changes[area] ?? 0;

/** Whether the data in the answer have changed since it was read. */
export const isOutdated = ({ number, areas }: AnswerVersion) =>
  areas.some(area => number < lastKnownChange(area));

/**
 * Whether somebody has already changed the same areas again when the answer to a change arrives. It
 * was sent before that, so what it contains may be outdated.
 */
export function isSuperseded({ changes }: News) {
  const own = Math.max(0, ...Object.values(changes));
  return Object.keys(changes).some(area => changes[area] === own && lastKnownChange(area) > own);
}

export const hasReceivedNews = () => latest !== undefined;

/**
 * The time up to which the user can have seen what others did. It is sent with changes such as
 * emptying the pantry, which must not concern what others have added later.
 */
export const lastSeenTime = () => known.heardAt ?? serverTime();

export const newsToStore = () => known;

export function restoreNews({ householdId, heardAt }: StoredNews) {
  known = { householdId, heardAt: known.heardAt ?? heardAt };
}

export function forgetNews() {
  latest = undefined;
  known = {};
}
