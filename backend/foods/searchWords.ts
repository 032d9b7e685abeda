import { type Content, FOODS, type Food, foodWithName } from './catalog.ts';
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

const searchTextOf = (food: Food) =>
  [
    food.name,
    ...food.otherNames,
    ...broaderNames(food),
    ...KINDS.filter(kind => kind === food.section.subcategory),
    ...food.contains.flatMap(content => KINDS_BY_CONTENT[content] ?? []),
  ].join(' ');

const searchTexts = new Map(FOODS.map(food => [food.name, searchTextOf(food)]));

/** All words by which a food is to be found. */
export const searchText = (foodName: string) => searchTexts.get(foodName) ?? foodName;

const searchWords = [...searchTexts].map(([name, text]) => [name, new Set(wordsOf(text))] as const);

/** The names of the foods that a word, or its beginning, may stand for. */
export function foodsCalled(typed: string) {
  const [word] = wordsOf(typed);
  const beginning = plainText(typed);
  return searchWords
    .filter(([, words]) => words.has(word) || [...words].some(one => one.startsWith(beginning)))
    .map(([name]) => name);
}
