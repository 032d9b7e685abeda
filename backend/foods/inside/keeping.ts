import { run } from '../../core/database/database.ts';
import { FOODS, type Food, foodWithName, withKinds } from './catalog.ts';
import type { Packaging } from './packaging.ts';
import { linesOf } from './textFiles.ts';

/** The days until the application warns, and until the food is over. */
export type KeepingTime = { warning: number; expired: number };

/** Reads lines such as "5/7: milk, cream". */
const daysIn = <T>(file: string, read: (days: number[]) => T) =>
  new Map<string, T>(
    linesOf(file).flatMap(line => {
      const [days, names] = line.split(': ');
      const time = read(days.split('/').map(Number));
      return names.split(', ').map(name => [name, time] as const);
    }),
  );

const toKeepingTime = ([warning, expired]: number[]): KeepingTime => ({ warning, expired });

/** How long food keeps, by the name of the food or, in brackets, of its category. */
const KEEPING = daysIn('keeping.txt', toKeepingTime);
const ONCE_OPENED = daysIn('keepingOnceOpened.txt', toKeepingTime);
const IN_FREEZER = daysIn('frozen.txt', ([days]) => days);

/**
 * Returns how long a food keeps, or else a more general one: red onions keep as long as onions. For
 * unknown food, the category decides.
 */
const keepingOf = <T>(food: Food, times: ReadonlyMap<string, T>) =>
  withKinds(food)
    .map(({ name }) => times.get(name))
    .find(Boolean);

/** What is in a can, whatever it is. */
const OPENED_CAN: KeepingTime = { warning: 3, expired: 5 };

/** Returns how long a food keeps once it is opened, or undefined if that changes nothing. */
export function keepingOnceOpened(food: string | null, packaging?: Packaging) {
  const ofThisKind = ONCE_OPENED.get(`${packaging} ${food}`);
  if (ofThisKind || packaging === 'dry') return ofThisKind;
  const known = foodWithName(food ?? '');
  return (
    (known && keepingOf(known, ONCE_OPENED)) ?? (packaging === 'sealed' ? OPENED_CAN : undefined)
  );
}

const HALF_A_YEAR = 180;
const COOKED_IN_FREEZER = 90;

/** Returns for how many days a food stays good in the freezer. */
export function daysInFreezer(food: string | null, packaging?: Packaging) {
  if (packaging === 'leftover' || packaging === 'cooked') return COOKED_IN_FREEZER;
  const known = foodWithName(food ?? '');
  const days =
    known && (keepingOf(known, IN_FREEZER) ?? IN_FREEZER.get(`[${known.section.subcategory}]`));
  return days ?? HALF_A_YEAR;
}

export function updateKeeping() {
  const foods = FOODS.map(food => ({ name: food.name, ...keepingOf(food, KEEPING) }));
  run`
    UPDATE coreIngredients
    SET daysUntilExpirationWarning = value ->> 'warning', daysUntilExpired = value ->> 'expired'
    FROM json_each(${foods}) WHERE name = value ->> 'name'`;
  const shelves = [...KEEPING]
    .filter(([name]) => name.startsWith('['))
    .map(([name, keeping]) => ({ name: name.slice(1, -1), ...keeping }));
  run`
    UPDATE productCategories
    SET daysUntilExpirationWarning = value ->> 'warning', daysUntilExpired = value ->> 'expired'
    FROM json_each(${shelves}) WHERE name = value ->> 'name' AND parentId NOT NULL`;
}
