import { FOODS, type Food, foodWithName, WORDS_OF_NAMES } from './catalog.ts';
import { wordsOf } from './words.ts';

// Whoever types a food gets the shortest name that begins so. Foods are called after what tells
// them apart: "black pepper", "frozen pizza". Without the plain words, "pepper" ends at pepperoni,
// and "pizza" at pizza dough.

const BY_LENGTH = FOODS.map(({ name }) => name).toSorted((a, b) => a.length - b.length);

/** Returns whether somebody who types this gets another food than the one that is called so. */
function isTakenForOther(typed: string, food: Food) {
  const completed = BY_LENGTH.find(name => name.startsWith(typed));
  return completed !== undefined && completed !== food.name && foodWithName(typed) === food;
}

/**
 * Returns the names that people need to get a food by one of its names: "cherry" for "cherries".
 */
function missingNames(name: string, food: Food) {
  const typed = [name, name.replace(/s$/, ''), wordsOf(name).join(' ')];
  return typed
    .filter(text => isTakenForOther(text, food))
    .map(text => (name.startsWith(text) ? name : text));
}

/** Words that stand in fewer names are rare: "pollo", "champ". */
const LEAST_NAMES = 4;

const isEveryday = (name: string) =>
  wordsOf(name).every(word => (WORDS_OF_NAMES.get(word) ?? 0) >= LEAST_NAMES);

/** They mean no food in particular, but neither do they mean meatballs, deli ham and popcorn. */
const OPEN_WORDS =
  'meat poultry roast deli curry taco grains food drink pop snack breakfast dinner dessert'.split(
    ' ',
  );

/** Names that people can choose besides those of the foods, with the food that each one means. */
export const PLAIN_NAMES: ReadonlyMap<string, Food | undefined> = new Map([
  ...OPEN_WORDS.map(word => [word, undefined] as const),
  ...FOODS.flatMap(food =>
    [food.name, ...food.otherNames]
      .flatMap(name => missingNames(name, food))
      .filter(isEveryday)
      .map(name => [name, food] as const),
  ),
]);
