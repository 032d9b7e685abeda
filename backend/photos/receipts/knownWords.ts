import { isKnownOnReceipts } from '../../foods/whichFood.ts';
import type { Row, Word } from '../letters/words.ts';
import { otherReadings } from './readings.ts';

// Faint letters are read as similar ones: "AVCCADU". Where others are nearly as likely and make a
// known word, that one was printed.

const SHORTEST = 3;
/** A few letters easily make another word, so that they must be likelier. */
const LEAST_LIKELY = [0, 0, 0, 0.02, 0.02, 0.01];

const isKnown = (text: string) =>
  /^\p{L}+$/u.test(text) && text.length >= SHORTEST && isKnownOnReceipts(text);

/** Blurred letters of a group look the same. */
const ALIKE = [
  'OCQDGU0',
  'IL1TJ',
  'BERPF8',
  'HNMW',
  'VYU',
  'S5',
  'Z2',
  'ceo0',
  'il1t',
  'nhr',
  'ao',
  'uv',
];
const LONG = 6;
const LIKELY_IF_ALIKE = 0.01;

/** Adds the letters that look alike, of which only one is likely to make a long word. */
function withLettersAlike(word: Word): Word {
  const doubts = [...word.text].flatMap((letter, place) =>
    ALIKE.filter(group => group.includes(letter))
      .flatMap(group => [...group])
      .filter(text => text !== letter)
      .filter(text => !word.doubts?.some(doubt => doubt.place === place && doubt.text === text))
      .map(text => ({ place, text, likelihood: LIKELY_IF_ALIKE })),
  );
  return { ...word, doubts: [...(word.doubts ?? []), ...doubts] };
}

function withKnownWord(word: Word): Word {
  const { text } = word;
  if (!word.doubts || !/\p{L}{2}/u.test(text) || isKnown(text)) return word;
  const isBlurred = text.length >= LONG || /\p{L}\d+\p{L}{2}/u.test(text);
  const known = otherReadings(isBlurred ? withLettersAlike(word) : word).find(
    other => isKnown(other.text) && other.likelihood > (LEAST_LIKELY[text.length] ?? 0),
  );
  return known ? { ...word, text: known.text } : word;
}

export const withKnownWords = (row: Row): Row => ({ ...row, words: row.words.map(withKnownWord) });
