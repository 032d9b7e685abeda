import type { Food } from './catalog.ts';
import { flavoredFood, isFlavorOf } from './flavors.ts';
import { foodsNamedIn, headOf } from './heads.ts';
import { withoutMakers } from './makers.ts';
import { shelfOfNoFood } from './noFood.ts';
import { type Phrase, phrasesOf } from './phrases.ts';
import { isPrinted, writtenOut } from './receipts.ts';
import { nameOf, wordsOf } from './words.ts';

export type ProductFood = {
  food: Food;
  /** If false, the food is only a suggestion, which the user should check. */
  isSure: boolean;
};

/**
 * Returns the phrases that a title can be about: those before a comma, without what follows "with".
 * "Sea Salt & Pepper Crackers with Cheese" is about the crackers.
 */
function subjectsOf(phrases: readonly Phrase[]) {
  const subjects: { words: string[]; named: Food[] }[] = [];
  let isSubject = true;
  let joined: string[] = [];
  for (const { words, next } of phrases) {
    joined.push(...words);
    if (next === 'and' || next === 'or') continue;
    const named = foodsNamedIn(joined);
    if (isSubject) subjects.push({ words, named });
    // In "Ready to Bake Cookie Dough", the food is named after "to".
    isSubject = next === ',' || (isSubject && named.length === 0 && ['to', 'n'].includes(next));
    joined = [];
  }
  return subjects;
}

/**
 * Returns the food of a brand that only makes one. The words behind such a brand only name the
 * kind: "Mountain Dew Code Red", "Philadelphia Garlic & Herbs".
 */
function brandedFood(words: readonly string[], named: readonly Food[], head?: Food) {
  const text = ` ${words.join(' ')} `;
  const isNamed = (brand: string) => text.includes(` ${nameOf(wordsOf(brand)).join(' ')} `);
  const branded = named.find(({ brands }) => brands.some(isNamed));
  return branded && (!head || isFlavorOf(branded, head)) ? branded : undefined;
}

/**
 * A title that lists this many foods names the ingredients of something: "Bean, Cheese, Rice, Salsa
 * Wrap".
 */
const LIST_OF_FOODS = 3;

/** Returns the food that a product is, by its title or by the name on a receipt. */
export function foodOfProduct(title: string): ProductFood | undefined {
  const text = isPrinted(title) ? writtenOut(title) : title;
  if (shelfOfNoFood(text)) return undefined;
  const phrases = phrasesOf(withoutMakers(text), { isTitle: true });
  // A phrase that doesn't name a food contains the maker's name or praise.
  const subjects = subjectsOf(phrases).filter(({ named }) => named.length > 0);
  if (subjects.length === 0) return undefined;

  const [{ words, named }] = subjects;
  const head = headOf(words, { mayNameMaker: true });
  const flavored = brandedFood(words, named, head) ?? flavoredFood(named, head);
  if (flavored) return { food: flavored, isSure: true };
  const isSure = head !== undefined && subjects.length < LIST_OF_FOODS;
  return { food: head ?? named[named.length - 1], isSure };
}
