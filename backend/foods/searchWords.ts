import { type Content, FOODS, type Food, foodWithName, namesOf } from './catalog.ts';
import { plainText, wordsOf } from './words.ts';

// What people type when they look for a food: one of its names, or its kind. Spaghetti is found by "pasta".

/** Shelves that are named after one kind of food. */
const KINDS = ['Seafood', 'Cheese', 'Pasta', 'Poultry', 'Fruits', 'Vegetables', 'Fresh Herbs'];

const KINDS_BY_CONTENT: Partial<Record<Content, string>> = {
  'Tree Nuts': 'nuts',
  Peanuts: 'nuts',
  Fish: 'fish',
  'Crustacean Shellfish': 'shellfish',
  Meat: 'meat',
};

/** Foods that it counts as, those that they count as included. */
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

/** "Pasta sauce" is no pasta: in front of the last word, the names of other foods don't count. */
const tellingWords = (name: string) =>
  wordsOf(name).filter((word, place, { length }) => place === length - 1 || !foodWithName([word]));

const searchTexts = new Map(
  FOODS.map(food => [
    food.name,
    [food.name, ...new Set(namesAndKindsOf(food).flatMap(tellingWords))].join(' '),
  ]),
);

/** All words by which a food is to be found. */
export const searchText = (foodName: string) => searchTexts.get(foodName) ?? foodName;

/** "Chicken soup" is one sort of soup, not another name for all of them. */
function namesForAll(food: Food) {
  const own = wordsOf(food.name);
  const isSort = (words: string[]) =>
    words.length > own.length && own.every(word => words.includes(word));
  return namesAndKindsOf(food)
    .map(wordsOf)
    .filter(words => !isSort(words));
}

const wordsOfNames = FOODS.map(food => [food.name, namesForAll(food)] as const);

/** The names of the foods that are called so, or that a name for them begins with: "sweet pot", "chee". */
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
