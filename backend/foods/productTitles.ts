import type { Food } from './catalog.ts';
import { flavoredFood } from './flavors.ts';
import { foodsNamedIn, headOf } from './heads.ts';
import { withoutMakers } from './makers.ts';
import { shelfOfNoFood } from './noFood.ts';
import { type Phrase, phrasesOf } from './phrases.ts';
import { isPrinted, writtenOut } from './receipts.ts';

export type ProductFood = {
  food: Food;
  /** Without this it is a suggestion: somebody has to look at it. */
  isSure: boolean;
};

/** "Sea Salt & Pepper Crackers with Cheese" is about the crackers: what stands before a comma, less what it is with. */
function subjectsOf(phrases: readonly Phrase[]) {
  const subjects: { words: string[]; named: Food[] }[] = [];
  let isSubject = true;
  let joined: string[] = [];
  for (const { words, next } of phrases) {
    joined.push(...words);
    if (next === 'and' || next === 'or') continue;
    if (isSubject) subjects.push({ words, named: foodsNamedIn(joined) });
    isSubject = next === ',';
    joined = [];
  }
  return subjects;
}

/** So many foods side by side are what something is made of: "Bean, Cheese, Rice, Salsa Wrap". */
const LIST_OF_FOODS = 3;

/** The food that a shop's product is, by its title or by what a receipt makes of it. */
export function foodOfProduct(title: string): ProductFood | undefined {
  const text = isPrinted(title) ? writtenOut(title) : title;
  if (shelfOfNoFood(text)) return undefined;
  const phrases = phrasesOf(withoutMakers(text), { isTitle: true });
  // A phrase in which no food is named is the maker's, or praise.
  const subjects = subjectsOf(phrases).filter(({ named }) => named.length > 0);
  if (subjects.length === 0) return undefined;

  const [{ words, named }] = subjects;
  const head = headOf(words, { mayNameMaker: true });
  const flavored = flavoredFood(named, head);
  if (flavored) return { food: flavored, isSure: true };
  const isSure = head !== undefined && subjects.length < LIST_OF_FOODS;
  return { food: head ?? named[named.length - 1], isSure };
}
