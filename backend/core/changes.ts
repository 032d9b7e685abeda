import type { Area } from './contract.d.ts';

/** The number of the last change in each area. */
type Changes = Record<Area, number>;

/** What every device of a household must know to tell which of its answers are out of date. */
export type News = { householdId: string; changes: Changes };

// One count for everything that changes. It begins with the time, so that it rises across restarts, too.
const numberAtStart = Date.now();
let latestNumber = numberAtStart;

/** An answer that was begun now knows all changes up to this number. */
export const currentNumber = () => latestNumber;

export const nextNumber = () => {
  latestNumber += 1;
  return latestNumber;
};

// What happened before the start is unknown: it counts as a change of everything.
const ALL_UNKNOWN: Changes = {
  household: numberAtStart,
  pantry: numberAtStart,
  list: numberAtStart,
  carts: numberAtStart,
  plans: numberAtStart,
  recipes: numberAtStart,
  stores: numberAtStart,
};

const newsOfHouseholds = new Map<number, News>();
const smallChanges = new Map<number, Partial<Changes>>();

export const newsOf = (householdId: number): News =>
  newsOfHouseholds.get(householdId) ?? {
    householdId: String(householdId),
    changes: ALL_UNKNOWN,
  };

export function countChange(householdId: number, area: Area) {
  const { changes, ...news } = newsOf(householdId);
  newsOfHouseholds.set(householdId, {
    ...news,
    changes: { ...changes, [area]: nextNumber() },
  });
}

/** For a change whose message tells all of it: only who was away has to read anything again. */
export const countSmallChange = (householdId: number, area: Area) =>
  smallChanges.set(householdId, { ...smallChanges.get(householdId), [area]: nextNumber() });

const lastDays = new Map<number, string>();

/** Food expires without anybody's doing. */
function countNewDay(householdId: number) {
  const today = new Date().toDateString();
  const lastDay = lastDays.get(householdId);
  lastDays.set(householdId, today);
  if (lastDay && lastDay !== today) countSmallChange(householdId, 'pantry');
}

export function newsAfterAbsence(householdId: number): News {
  countNewDay(householdId);
  const { changes, ...news } = newsOf(householdId);
  const small = smallChanges.get(householdId) ?? {};
  const newest = Object.entries(changes).map(([area, number]) => [
    area,
    Math.max(number, small[area as Area] ?? 0),
  ]);
  return { ...news, changes: Object.fromEntries(newest) };
}

/** The household goes on under another id, of which its devices need not know. */
export const keepNews = (formerId: number, id: number) =>
  newsOfHouseholds.set(id, newsOf(formerId));

/** What is meant for everything that the user sees must not reach what came later. */
export const hasChangedSince = (householdId: number, area: Area, seenChange?: number | null) =>
  seenChange != null && newsOf(householdId).changes[area] > seenChange;
