import { WORDS_OF_FOODS } from './catalog.ts';
import { isHarmlessInFront } from './harmlessWords.ts';
import { isForeign } from './spelling.ts';
import { wordsOf } from './words.ts';

const isKnown = (written: string) =>
  wordsOf(written).every(word => WORDS_OF_FOODS.has(word) || isHarmlessInFront(word));

/** Two words, the second of which follows a single space */
const PAIR = /(?<![\p{L}'’])(\p{L}{2,}) (?=(\p{L}{2,}))/gu;

/** Puts spaces back that were typed a letter too early or too late: "oliveo il", "bayl eaves". */
export const withSpacesInPlace = (text: string) => {
  const pairs = [...text.matchAll(PAIR)].map(([, first, second]) => [first, second]);
  return pairs.reduce((rest, [first, second]) => {
    if (![first, second].some(word => wordsOf(word).some(isForeign))) return rest;
    const moved = [
      [first.slice(0, -1), first.slice(-1) + second],
      [first + second[0], second.slice(1)],
    ].find(words => words.every(word => word.length > 1 && isKnown(word)));
    return moved ? rest.replace(`${first} ${second}`, moved.join(' ')) : rest;
  }, text);
};
