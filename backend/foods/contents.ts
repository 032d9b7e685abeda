import type { Allergen, Diet } from '../recipes/classification.ts';
import type { Content, Food } from './catalog.ts';
import { absentIn, FLESH, FROM_ANIMALS, withoutClaims } from './claims.ts';
import { foodsNamedIn } from './heads.ts';
import { phrasesOf } from './phrases.ts';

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

const EVERYTHING: readonly Content[] = [...ALLERGENS, 'Meat', 'Animal'];

const allIn = ({ contains, mayContain }: Food) => [...contains, ...mayContain];

/**
 * Returns whether a phrase names what isn't in this line: "oil for the chicken", "cauliflower, cut
 * into steaks", "vegetable broth (not chicken)".
 */
const isElsewhere = ([first]: readonly string[], connective = '') =>
  ['for', 'into'].includes(connective) || first === 'not';

/**
 * Returns everything that a line of a recipe may contain, including what only some makers add and
 * what is only mentioned, as in "almond-crusted cod". A food that isn't recognised may contain
 * anything.
 */
export function contentsOfLine(text: string, food?: Food): readonly Content[] {
  const read = phrasesOf(text);
  if (!food) {
    const denied = absentIn(read[0]?.words ?? []);
    return EVERYTHING.filter(content => !denied.includes(content));
  }
  const phrases = read
    .filter(({ words }, place) => !isElsewhere(words, read[place - 1]?.next))
    .map(({ words }) => ({
      absent: absentIn(words),
      contents: foodsNamedIn(withoutClaims(words)).flatMap(allIn),
    }));
  const mentioned = phrases.flatMap(({ absent, contents }) =>
    contents.filter(content => !absent.includes(content)),
  );
  // Only a claim in the first phrase is about the food itself.
  const denied = phrases[0]?.absent ?? [];
  return [...allIn(food).filter(content => !denied.includes(content)), ...mentioned];
}

export const allergensAmong = (contents: readonly Content[]) =>
  ALLERGENS.filter(allergen => contents.includes(allergen));

export function plantDietsFor(contents: readonly Content[]): Diet[] {
  if (contents.some(content => FLESH.includes(content))) return [];
  return contents.some(content => FROM_ANIMALS.includes(content))
    ? ['Vegetarian']
    : ['Vegetarian', 'Vegan'];
}
