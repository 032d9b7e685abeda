import { ALLERGENS, type Diet } from '../../schema/words.ts';
import type { Content, Food } from './catalog.ts';
import { absentIn, FLESH, FROM_ANIMALS, withoutClaims } from './claims.ts';
import { foodsNamedIn } from './foodAtPhraseEnd.ts';
import { isHarmless } from './harmlessWords.ts';
import type { Phrase } from './phrases.ts';
import { isForeign, partsOfCompound } from './spelling.ts';
import { contentsToldBy } from './tellingWords.ts';
import { wordsOf } from './words.ts';

/** What food may contain that nobody recognises. */
export const EVERYTHING: readonly Content[] = [...ALLERGENS, 'Meat', 'Animal'];

export const allExcept = (contents: readonly Content[], denied: readonly Content[]) =>
  contents.filter(content => !denied.includes(content));

/** Returns what is in a food, including what only some makers add. */
export const allIn = ({ contains, mayContain }: Food) => [...contains, ...mayContain];

/** What takes the place of milk, eggs and meat in vegan food. */
const IN_REPLACEMENTS: readonly Content[] = ['Soybeans', 'Tree Nuts', 'Wheat'];

/** Returns what is in a food that is said to be free of something: "vegan cheesecake". */
export function contentsWithout(food: Food, denied: readonly Content[]) {
  const isReplaced = food.contains.some(
    content => denied.includes(content) && FROM_ANIMALS.includes(content),
  );
  return allExcept([...allIn(food), ...(isReplaced ? IN_REPLACEMENTS : [])], denied);
}

const WITHOUT_GRAIN = /\b(keto|paleo|grain free)\b/;
/** "Keto bread" and "grain-free crackers" are mostly made of ground almonds and eggs. */
const IN_PLACE_OF_GRAIN: readonly Content[] = ['Tree Nuts', 'Eggs'];

/** Returns what takes the place of flour in a food that is said to be made without grain. */
export function contentsInPlaceOfGrain(food: Food, phrases: readonly Phrase[]) {
  const usual = allIn(food);
  const isBaked = usual.includes('Wheat') && !usual.includes('Meat');
  return isBaked && phrases.some(({ words }) => WITHOUT_GRAIN.test(words.join(' ')))
    ? IN_PLACE_OF_GRAIN
    : [];
}

/**
 * Returns everything that a phrase mentions, except what it denies itself: "dairy-free cream".
 * Known foods are left out, because "frozen pizza" tells less of a product than "Margherita".
 */
export function contentsIn(words: readonly string[], known: readonly Food[]) {
  const telling = withoutClaims(words);
  const mentioned = foodsNamedIn(telling).filter(food => !known.includes(food));
  return allExcept(
    [...mentioned.flatMap(allIn), ...contentsToldBy(telling.flatMap(partsOfCompound))],
    absentIn(words),
  );
}

/**
 * Returns what else a dish may hold that is mixed or filled with anything, if its name doesn't tell
 * with what: "salad", "kani salad", "gua bao". In front of other foods, an unknown word is mostly a
 * sort or a maker: "hakurei turnips".
 */
export function hiddenIn(phrases: readonly Phrase[], food: Food): readonly Content[] {
  const isFilled = food.section.category === 'Meal' && food.mayContain.includes('Meat');
  const general = wordsOf(food.name).at(-1);
  const isUnexplained = ({ words }: Phrase) =>
    foodsNamedIn(words).includes(food) &&
    (words.some(isForeign) || words.filter(word => !isHarmless(word)).join() === general);
  return isFilled && phrases.some(isUnexplained) ? EVERYTHING : [];
}

export const SALTED: ReadonlySet<string> = new Set(['salt', 'salted', 'unsalted']);
/** "Lay's Classic" */
const ONLY_SALTED = new Set([...SALTED, 'classic', 'plain']);
/** These snacks hold milk, wheat or soy only in their seasoning, and salt is none. */
const IN_NAMES_OF_SALTED = new Set('sea kettle crisps chips potato tortilla popcorn'.split(' '));
const SALTED_SNACKS = new Set(['potato chips', 'tortilla chips', 'popcorn']);

/**
 * Returns a food without what only some makers add to it, if it is a snack that tastes only of
 * salt.
 */
export function asSeasoned(food: Food, phrases: readonly Phrase[]): Food {
  const words = phrases.flatMap(phrase => phrase.words);
  const isOnlySalted =
    SALTED_SNACKS.has(food.name) &&
    words.some(word => ONLY_SALTED.has(word)) &&
    words.every(word => ONLY_SALTED.has(word) || IN_NAMES_OF_SALTED.has(word) || isHarmless(word));
  return isOnlySalted ? { ...food, mayContain: [] } : food;
}

/** What follows these isn't in the food: "oil for the chicken", "free from nuts". */
const ELSEWHERE = new Set(['for', 'into', 'without']);

/**
 * Returns whether a phrase names what isn't in this food: "cauliflower, cut into steaks",
 * "vegetable broth (not chicken)".
 */
export const isElsewhere = ({ words: [first] }: Phrase, before?: Phrase) =>
  first === 'not' ||
  ELSEWHERE.has(before?.next ?? '') ||
  (before?.next === 'from' && before.words.at(-1) === 'free');

/** Returns what the phrases mention in addition to the known foods. */
export const mentionedIn = (phrases: readonly Phrase[], known: readonly Food[] = []) =>
  phrases.flatMap((phrase, place) => {
    const before = phrases[place - 1];
    if (isElsewhere(phrase, before)) return [];
    // "Corn or flour tortillas", "gluten-free or regular flour", "rice and pasta"
    const isAnother = before?.next === 'or' || before?.next === 'and';
    return contentsIn(phrase.words, isAnother ? [] : known);
  });

export const allergensAmong = (contents: readonly Content[]) =>
  ALLERGENS.filter(allergen => contents.includes(allergen));

export function plantDietsFor(contents: readonly Content[]): Diet[] {
  if (contents.some(content => FLESH.includes(content))) return [];
  return contents.some(content => FROM_ANIMALS.includes(content))
    ? ['Vegetarian']
    : ['Vegetarian', 'Vegan'];
}
