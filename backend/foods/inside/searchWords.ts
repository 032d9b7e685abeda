import { type Content, FOODS, type Food, foodWithName, withKinds } from './catalog.ts';
import { isHarmless } from './harmlessWords.ts';
import { isFoodItself } from './wantedSort.ts';
import { plainText, wordsOf } from './words.ts';

// The words by which a food can be found: its names, and those of the more general foods. Spaghetti
// is found by "pasta".

/** Categories of products whose name is that of a kind of food. */
const KINDS = ['Seafood', 'Cheese', 'Pasta', 'Poultry', 'Fruits', 'Vegetables', 'Fresh Herbs'];

const KINDS_BY_CONTENT: Partial<Record<Content, string>> = {
  'Tree Nuts': 'nuts',
  Peanuts: 'nuts',
  Fish: 'fish',
  'Crustacean Shellfish': 'shellfish',
  Meat: 'meat',
};

/** Returns the names of all foods that this one is a kind of. */
const broaderNames = ({ countsAs }: Food): string[] =>
  countsAs.flatMap(name => {
    const broader = foodWithName(name);
    return [name, ...(broader ? broaderNames(broader) : [])];
  });

/**
 * Leaves out what other foods are, too: "roast" shouldn't find tomatoes by "Hunt's Fire Roasted".
 */
const withoutHarmlessWords = (brand: string) =>
  wordsOf(brand)
    .filter(word => !isHarmless(word))
    .join(' ');

const namesOf = (food: Food) => [
  food.name,
  ...food.otherNames,
  ...food.brands.map(withoutHarmlessWords).filter(Boolean),
];

const kindsOf = (food: Food) => [
  ...broaderNames(food),
  ...KINDS.filter(kind => kind === food.section.subcategory),
  ...food.contains.flatMap(content => KINDS_BY_CONTENT[content] ?? []),
];

/**
 * Words that only tell when a food is eaten, or in which form it is sold. Recipes have labels for
 * the former, and a search for "pie" shouldn't find "walnut pieces".
 */
const UNTELLING = new Set(
  wordsOf('dessert drinks beverage snack breakfast dinner meal pieces halves bulb clove'),
);

/**
 * Leaves out words that describe how a food is prepared, and names of other foods in front of the
 * last word, because a search for "roast" shouldn't find "tomatoes, fire roasted", nor "pasta" find
 * "pasta sauce".
 */
const tellingWords = (name: string) =>
  wordsOf(name).filter(
    (word, place, { length }) =>
      !UNTELLING.has(word) &&
      (length === 1 || (!isHarmless(word) && (place === length - 1 || !foodWithName([word])))),
  );

const searchTexts = new Map<string, string>();

/** Returns all words by which a food can be found. */
export function searchText(foodName: string) {
  const known = searchTexts.get(foodName);
  if (known !== undefined) return known;
  const food = foodWithName(foodName);
  const words =
    food?.name === foodName ? [...namesOf(food), ...kindsOf(food)].flatMap(tellingWords) : [];
  const text = [foodName, ...new Set(words)].join(' ');
  searchTexts.set(foodName, text);
  return text;
}

type SearchedName = {
  words: readonly string[];
  /** Set if all that is sold as the food is called so: "butter" is only one sort of lettuce. */
  isForAll: boolean;
};

/** Leaves out names for a single kind of the food: "chicken soup" doesn't mean all soups. */
function searchedNames(food: Food): SearchedName[] {
  const own = wordsOf(food.name);
  const isSort = (words: string[]) =>
    words.length > own.length && own.every(word => words.includes(word));
  const kinds = new Set(kindsOf(food));
  return [...namesOf(food), ...kinds]
    .map(name => ({ words: wordsOf(name), isForAll: kinds.has(name) || isFoodItself(name) }))
    .filter(({ words }) => !isSort(words));
}

/** Made for the first search, so that the start doesn't wait for it. */
let searched: (readonly [name: string, names: SearchedName[]])[] | undefined;

/**
 * Returns the names of the foods that are called so, or that have a name with this beginning:
 * "sweet pot", "chee". "But" is on the way to butter, and no fruit butter. `withSorts` also finds
 * foods of which only a sort is called so: "sats" finds mandarins.
 */
export function foodsCalled(typed: string, { withSorts = false } = {}) {
  const beginnings = plainText(typed).split(/\s+/).filter(Boolean);
  const words = wordsOf(typed);
  const isFood = foodWithName(words) !== undefined;
  const isTyped = (names: readonly string[], place: number) => {
    // "Water" may become watermelon, but doesn't find spinach, although some is called waterleaf.
    const mayBeLonger = !isFood || place === 0;
    const beginsAsTyped = (word: string) =>
      words.includes(word) ||
      beginnings.some(typed => (mayBeLonger ? word.startsWith(typed) : word === `${typed}s`));
    return (
      beginsAsTyped(names[names.length - 1]) &&
      words.every(
        (word, at) =>
          names.includes(word) || names.some(name => name.startsWith(beginnings[at] ?? word)),
      )
    );
  };
  searched ??= FOODS.map(food => [food.name, searchedNames(food)]);
  const isMeant = ({ words: all, isForAll }: SearchedName) =>
    withSorts || isForAll || all.every(word => words.includes(word));
  return searched
    .filter(([, names]) => names.some((name, place) => isMeant(name) && isTyped(name.words, place)))
    .map(([name]) => name);
}

let mainNames: { name: string; words: string[]; kinds: Food[] }[] | undefined;

/**
 * Returns the names of the foods that a search is about. Maple syrup is about "maple", and butter
 * isn't, although some is called maple butter.
 */
export function foodsAbout(typed: string) {
  const words = wordsOf(typed);
  if (words.length === 0) return [];
  const food = foodWithName(words);
  mainNames ??= FOODS.map(food => ({
    name: food.name,
    words: wordsOf(food.name),
    kinds: withKinds(food),
  }));
  return mainNames
    .filter(
      one => (food && one.kinds.includes(food)) || words.every(word => one.words.includes(word)),
    )
    .map(({ name }) => name);
}
