import { memoize } from '../../core/memoize.ts';
import { foodWithName, WORDS_OF_FOODS } from './catalog.ts';

// Finds the words that are spoken like a written one: "lobster tales", "root bear", "proons".

/**
 * How letters are spoken, as far as one sound is written in several ways. Capitals are long vowels.
 */
const SOUNDS: [RegExp, string][] = [
  [/^[gk]n/, 'n'],
  [/^wr/, 'r'],
  [/wh/g, 'w'],
  [/ph/g, 'f'],
  [/c(?=[eiy])|z/g, 's'],
  [/ck|c(?!h)|q/g, 'k'],
  [/([^aeiou])\1+/g, '$1'],
  [/ai|ay|a(?=[^aeiouy]e$)/g, 'A'],
  [/ee|ea|e(?=[^aeiouy]e$)/g, 'E'],
  [/ower/g, 'our'],
  [/igh|i(?=[^aeiouy]e$)/g, 'I'],
  [/oa|o(?=[^aeiouy]e$)/g, 'O'],
  [/oo|ue$|ew|u(?=[^aeiouy]e$)/g, 'U'],
  [/(?<=[^aeiouy])e$/, ''],
];

const spoken = memoize((word: string) =>
  SOUNDS.reduce((text, [letters, sound]) => text.replace(letters, sound), word),
);

const foodWordsBySound = memoize(() => Map.groupBy(WORDS_OF_FOODS, spoken));

const SHORTEST = 5;

/** Returns the only word of foods that is spoken like an unknown one. */
export function wordSpokenAlike(written: string) {
  const words = foodWordsBySound().get(spoken(written)) ?? [];
  return written.length >= SHORTEST && words.length === 1 ? words[0] : undefined;
}

/** Returns the word that is spoken alike and names a food with one of those next to it. */
export const wordSpokenBeside = (written: string, before?: string, next?: string) =>
  foodWordsBySound()
    .get(spoken(written))
    ?.find(
      word =>
        word !== written &&
        ((before && foodWithName([before, word])) || (next && foodWithName([word, next]))),
    );
