// Where shops keep what is frozen, canned or dried: frozen peas lie beside ice cream, not beside
// lettuce. The back end sorts the list so, and devices do until they have its answer.

type Shelf = { aisle: string; name: string };

const FREEZER = { aisle: 'Meal', name: 'Frozen Meals' };
const CANS = { aisle: 'Pasta, Sauces, Grain', name: 'Beans & Canned Goods' };
const SPICES = { aisle: 'Baking Goods', name: 'Spices' };

/**
 * On the list, food that stands in another aisle than usual is a group of its own: its id is that of
 * the food, and so many times that of the aisle. No database has so many foods.
 */
export const GROUPS_OF_AISLE = 1_000_000;

type State = 'fresh' | 'frozen' | 'canned' | 'dried';

const WORDS: [State, string][] = [
  ['fresh', 'fresh(?! frozen)|(?:never|not|un|previously)[- ]?frozen'],
  ['frozen', 'frozen|steam(?:fresh|able)|birds ?eye(?! chil)'],
  ['canned', 'canned|cans?|tinned|tins?|jarred|jars?|pickled|in (?:[a-z]+ ){0,2}(?:syrup|brine)'],
  ['canned', 'in (?:[a-z]+ )?(?:juice|oil|water)'],
  ['dried', '(?<!and )(?:dried|dehydrated|ground|rubbed|powdered|powder|flakes)'],
];

const STATE = new RegExp(WORDS.map(([, words]) => `\\b(${words})\\b`).join('|'), 'i');

/** "Rhubarb or dried cranberries", but not "frozen or canned corn" */
const OR_ANOTHER = /(?<!\b(?:fresh|frozen|canned|dried)) or .*/i;

/** Returns the state of a food. Of "fresh or frozen", the first counts. */
function stateIn(text: string): State | undefined {
  const [, ...found] = STATE.exec(text.replace(OR_ANOTHER, '')) ?? [];
  return WORDS[found.findIndex(Boolean)]?.[0];
}

/** Dried, they aren't used as a spice. */
const COOKED_WHEN_DRIED = /\b(?:beans?|chickpeas?|corn|mushrooms?|peas?|shiitakes?)\b/i;

const FRESH_AISLES = ['Produce', 'Meat & Seafood'];
const WITHOUT_FOOD = ['Health & Beauty', 'Paper & Plastics', 'Cleaning Products', 'Other'];

/**
 * Returns the shelf of a food whose name tells its state, if that isn't in the aisle where shops
 * keep the food otherwise.
 */
export function shelfOfState(name: string, aisle: string): Shelf | undefined {
  const state = stateIn(name);
  if (state === 'frozen' && !WITHOUT_FOOD.includes(aisle)) return FREEZER;
  if (state === 'canned' && FRESH_AISLES.includes(aisle)) return CANS;
  if (state === 'dried' && aisle === 'Produce') return COOKED_WHEN_DRIED.test(name) ? CANS : SPICES;
  return undefined;
}
