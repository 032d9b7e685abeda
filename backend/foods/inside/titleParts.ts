import type { Food } from './catalog.ts';
import { foodsNamedIn } from './foodAtPhraseEnd.ts';
import { isHarmless } from './harmlessWords.ts';
import { phrasesNaming } from './phrases.ts';
import { wordsOf, writtenWordsOf } from './words.ts';

/** A part of a product's title. Commas and words such as "with" separate the parts. */
export type TitlePart = {
  words: string[];
  /** All foods that it names. */
  named: Food[];
  /** The foods that it names in front of its last "and". */
  namedBefore: Food[];
  /** Set for what follows "with", "in" and the like. */
  isAside: boolean;
  /** Set if its last word is written in the plural, as shops name fruit: "Champagne Mangoes". */
  isPlural: boolean;
};

const pluralsIn = (title: string) =>
  new Set(
    writtenWordsOf(title)
      .filter(word => word.endsWith('s'))
      .flatMap(word => wordsOf(word).filter(singular => singular !== word)),
  );

/**
 * These join two phrases: "Salt & Vinegar Chips", "Cookies 'n Cream", "Peanut Butter on Crackers".
 */
const JOINING = new Set(['and', 'or', 'n', 'on', 'plus']);

export function partsOfTitle(title: string) {
  const plurals = pluralsIn(title);
  const parts: TitlePart[] = [];
  let isAside = false;
  let words: string[] = [];
  let namedBefore: Food[] = [];
  const phrases = phrasesNaming(title);
  for (const phrase of phrases) {
    words.push(...phrase.words);
    const named = foodsNamedIn(words);
    if (JOINING.has(phrase.next) && phrase !== phrases.at(-1)) {
      namedBefore = named;
      continue;
    }
    parts.push({
      words,
      named,
      namedBefore,
      isAside,
      isPlural: plurals.has(words.at(-1) ?? ''),
    });
    // In "Bag of Apples", "Gentle Harvest by Zorblax Ice Cream" and "Made with Olive Oil Pesto",
    // the food is named behind the connective.
    const namesNext =
      named.length === 0 && (['to', 'of', 'by'].includes(phrase.next) || words.every(isHarmless));
    isAside = phrase.next !== ',' && (isAside || !namesNext);
    words = [];
    namedBefore = [];
  }
  return parts;
}
