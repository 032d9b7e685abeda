import type { Allergen, Diet } from '../recipes/classification.ts';
import { type Content, type Food, foodWithName, LONGEST_NAME } from './catalog.ts';
import { phrasesOf } from './phrases.ts';
import { plainText } from './words.ts';

export const ALLERGENS: readonly Allergen[] = [
  'Milk',
  'Eggs',
  'Peanuts',
  'Tree Nuts',
  'Wheat',
  'Soybeans',
  'Fish',
  'Crustacean Shellfish',
];

const FLESH: readonly Content[] = ['Meat', 'Fish', 'Crustacean Shellfish'];
const FROM_ANIMALS: readonly Content[] = [...FLESH, 'Milk', 'Eggs', 'Animal'];
const EVERYTHING: readonly Content[] = [...ALLERGENS, 'Meat', 'Animal'];

/** "Dairy-free" and the like, with what isn't in such a food. */
const CLAIMS: [words: RegExp, absent: readonly Content[]][] = [
  [/\b(dairy|milk)[- ]free\b|\bnon[- ]?dairy\b/g, ['Milk']],
  [/\b(gluten|wheat)[- ]free\b/g, ['Wheat']],
  [/\begg[- ]?(free|less)\b/g, ['Eggs']],
  [/\bnut[- ]free\b/g, ['Tree Nuts', 'Peanuts']],
  [/\bsoy[- ]free\b/g, ['Soybeans']],
  [/\b(vegan|plant[- ]based)\b/g, FROM_ANIMALS],
  [/\b(vegetarian|veggie|meat(less|[- ]free)|beefless)\b/g, FLESH],
];

/** What a text says that isn't in its food. */
export const absentIn = (text: string) => {
  const plain = plainText(text);
  return CLAIMS.flatMap(([words, absent]) => (plain.search(words) < 0 ? [] : absent));
};

const withoutClaims = (text: string) =>
  CLAIMS.reduce((rest, [words]) => rest.replace(words, ' '), plainText(text));

/** Every food that a text names, also in passing: in "almond-crusted cod" there are almonds. */
function foodsNamedIn(text: string) {
  const foods: Food[] = [];
  for (const { words } of phrasesOf(withoutClaims(text))) {
    let start = 0;
    while (start < words.length) {
      let end = Math.min(words.length, start + LONGEST_NAME);
      while (end > start && !foodWithName(words.slice(start, end))) end--;
      const food = foodWithName(words.slice(start, end));
      if (food) foods.push(food);
      start = Math.max(end, start + 1);
    }
  }
  return foods;
}

/**
 * All that a line of a recipe may contain. What some makers put in counts; and nobody knows what is in a food
 * that isn't recognised.
 */
export function contentsOfLine(text: string, food?: Food): readonly Content[] {
  if (!food) return EVERYTHING;
  const absent = absentIn(text);
  const contents = [food, ...foodsNamedIn(text)].flatMap(({ contains, mayContain }) => [
    ...contains,
    ...mayContain,
  ]);
  return contents.filter(content => !absent.includes(content));
}

export const allergensAmong = (contents: readonly Content[]) =>
  ALLERGENS.filter(allergen => contents.includes(allergen));

export function plantDietsFor(contents: readonly Content[]): Diet[] {
  if (contents.some(content => FLESH.includes(content))) return [];
  return contents.some(content => FROM_ANIMALS.includes(content))
    ? ['Vegetarian']
    : ['Vegetarian', 'Vegan'];
}
