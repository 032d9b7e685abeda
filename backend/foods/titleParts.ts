import type { Food } from './catalog.ts';
import { foodsNamedIn, nameEndingAt } from './heads.ts';
import type { Phrase } from './phrases.ts';
import { wordsOf } from './words.ts';

/** A part of a product's title. Commas and words such as "with" separate the parts. */
export type TitlePart = {
  words: string[];
  /** All foods that it names, except those that are only tastes. */
  named: Food[];
  /** The number of words in front of its last "and". */
  firstHalf: number;
  /** Set for what follows "with", "in" and the like. */
  isAside: boolean;
};

/** The food in front of these is a taste or a filling: "cheddar flavored popcorn". */
const SAYS_TASTE = new Set(
  wordsOf('flavor flavour flavored flavoured spiced seasoned glazed infused filled stuffed'),
);

function withoutTastes(words: readonly string[]): readonly string[] {
  const place = words.findIndex(word => SAYS_TASTE.has(word));
  if (place < 0) return words;
  const start = nameEndingAt(words, place)?.start ?? place;
  return [...words.slice(0, start), ...withoutTastes(words.slice(place + 1))];
}

/** These join two phrases: "Salt & Vinegar Chips", "Cookies 'n Cream", "Peanut Butter on Crackers". */
const JOINING = new Set(['and', 'or', 'n', 'on']);

export function partsOf(phrases: readonly Phrase[]) {
  const parts: TitlePart[] = [];
  let isAside = false;
  let words: string[] = [];
  let firstHalf = 0;
  for (const phrase of phrases) {
    words.push(...phrase.words);
    if (JOINING.has(phrase.next)) {
      firstHalf = words.length;
      continue;
    }
    const named = foodsNamedIn(withoutTastes(words));
    parts.push({ words, named, firstHalf, isAside });
    // In "Ready to Bake Cookie Dough" and "Bag of Apples", the food is named behind the connective.
    const namesNext = named.length === 0 && ['to', 'of'].includes(phrase.next);
    isAside = phrase.next !== ',' && (isAside || !namesNext);
    words = [];
    firstHalf = 0;
  }
  return parts;
}
