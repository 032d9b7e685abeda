import { type Content, FOODS, type Food, foodWithName, namesOf } from './catalog.ts';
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

const namesAndKindsOf = (food: Food) => [
  ...namesOf(food),
  ...broaderNames(food),
  ...KINDS.filter(kind => kind === food.section.subcategory),
  ...food.contains.flatMap(content => KINDS_BY_CONTENT[content] ?? []),
];

/**
 * Leaves out names of other foods in front of the last word, because a search for "pasta" shouldn't
 * find "pasta sauce".
 */
const tellingWords = (name: string) =>
  wordsOf(name).filter((word, place, { length }) => place === length - 1 || !foodWithName([word]));

const searchTexts = new Map(
  FOODS.map(food => [
    food.name,
    [food.name, ...new Set(namesAndKindsOf(food).flatMap(tellingWords))].join(' '),
  ]),
);

/** Returns all words by which a food can be found. */
export const searchText = (foodName: string) => searchTexts.get(foodName) ?? foodName;

/** Leaves out names for a single kind of the food: "chicken soup" doesn't mean all soups. */
function namesForAll(food: Food) {
  const own = wordsOf(food.name);
  const isSort = (words: string[]) =>
    words.length > own.length && own.every(word => words.includes(word));
  return namesAndKindsOf(food)
    .map(wordsOf)
    .filter(words => !isSort(words));
}

const wordsOfNames = FOODS.map(food => [food.name, namesForAll(food)] as const);

/**
 * Returns the names of the foods that are called so, or that have a name with this beginning:
 * "sweet pot", "chee".
 */
export function foodsCalled(typed: string) {
  const beginnings = plainText(typed).split(/\s+/).filter(Boolean);
  const words = wordsOf(typed);
  const isMeant = (word: string) =>
    words.includes(word) || beginnings.some(beginning => word.startsWith(beginning));
  const isTyped = (names: string[]) =>
    isMeant(names[names.length - 1]) &&
    words.every(
      (word, place) =>
        names.includes(word) || names.some(name => name.startsWith(beginnings[place] ?? word)),
    );
  return wordsOfNames.filter(([, names]) => names.some(isTyped)).map(([name]) => name);
}
