import { logError } from '../logging/log';

/** The stored slices with what the user has changed or written, but not sent yet. */
export const UNSENT_SLICES = [
  'changes',
  'listChanges',
  'unansweredChanges',
  'recipeTexts',
  'reviews',
];

/** The work of each user has records of its own. */
export const recordOf = (slice: string, userId: string) => `${slice} of user ${userId}`;

type Change = { key: string; madeAt: number };
type Texts = Readonly<Record<string, unknown>>;
/** Each field holds either changes or texts. */
export type UnsentSlice = Readonly<Record<string, readonly Change[] | Texts>>;

function withOwnChanges(
  stored: readonly Change[],
  before: readonly Change[],
  now: readonly Change[],
) {
  const own = new Set([...before, ...now].map(({ key }) => key));
  const others = stored.filter(({ key }) => !own.has(key));
  return [...others, ...now].sort((one, other) => one.madeAt - other.madeAt);
}

/** Adds the entries that this tab has changed from `before` to `now` to the stored ones. */
export function withOwnEntries(stored: Texts, before: Texts, now: Texts) {
  const changed = Object.keys({ ...before, ...now }).filter(key => before[key] !== now[key]);
  return { ...stored, ...Object.fromEntries(changed.map(key => [key, now[key]])) };
}

export function parseUnsent(record?: string | null): UnsentSlice | null {
  try {
    return JSON.parse(record ?? 'null');
  } catch (error) {
    logError(error);
    return null;
  }
}

/**
 * Adds the work that this tab has changed from `before` to `now` to what is stored. A slice that
 * was just added has no fields yet.
 */
export const withOwnWork = (
  stored: UnsentSlice,
  before: UnsentSlice,
  now: UnsentSlice,
): UnsentSlice =>
  Object.fromEntries(
    Object.entries({ ...stored, ...now }).map(([field, entries]) => [
      field,
      Array.isArray(entries)
        ? withOwnChanges(
            (stored[field] ?? []) as Change[],
            (before[field] ?? []) as Change[],
            (now[field] ?? []) as Change[],
          )
        : withOwnEntries(
            (stored[field] ?? {}) as Texts,
            (before[field] ?? {}) as Texts,
            (now[field] ?? {}) as Texts,
          ),
    ]),
  );

/**
 * Returns the new record of a slice that has changed from `before` to `now`. What other tabs of the
 * browser have stored there stays: without a connection, nobody else knows it.
 */
export function updateUnsent(record: string | null, before: UnsentSlice, now: UnsentSlice) {
  const stored = parseUnsent(record);
  return JSON.stringify(stored ? withOwnWork(stored, before, now) : now);
}
