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

const changesOfHouseholds = new Map<number, Changes>();

export const newsOf = (householdId: number): News => ({
  householdId: String(householdId),
  changes: changesOfHouseholds.get(householdId) ?? ALL_UNKNOWN,
});

export function countChange(householdId: number, area: Area) {
  const { changes } = newsOf(householdId);
  changesOfHouseholds.set(householdId, { ...changes, [area]: nextNumber() });
}
