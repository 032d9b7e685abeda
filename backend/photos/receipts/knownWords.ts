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

const FEWEST_REPEATED = 2;
const SURE = 0.1;

/** Returns the words that were surely read several times. Who buys the same again has a name twice. */
function repeatedIn(rows: Row[]) {
  const sure = rows
    .flatMap(({ words }) => words)
    .filter(({ text }) => /^\p{L}{4,}$/u.test(text))
    .filter(({ doubts = [] }) => doubts.every(({ likelihood }) => likelihood < SURE));
  const words = Map.groupBy(sure, ({ text }) => text);
  return new Set(
    [...words].flatMap(([text, same]) => (same.length >= FEWEST_REPEATED ? text : [])),
  );
}

/** Where a name is cut off, "16oz" ends with its "o", which is taken for a zero: "Mangoes 160". */
const withOunces = (word: Word, place: number, words: Word[]): Word => {
  const { text, doubts = [] } = word;
  const isCutOff =
    /^\d{1,2}0$/.test(text) &&
    /\p{Ll}{2}/u.test(words[place - 1]?.text ?? '') &&
    doubts.some(doubt => doubt.text === '0' && doubt.place === text.length - 1);
  return isCutOff ? { ...word, text: `${text.slice(0, -1)}oz` } : word;
};

/** Corrects the words of a receipt that something is called, or that stand on it several times. */
export function withKnownWords(rows: Row[]): Row[] {
  const repeated = repeatedIn(rows);
  const isMeant = (text: string) => isKnown(text) || repeated.has(text);
  const corrected = (word: Word): Word => {
    const { text } = word;
    if (!word.doubts || !/\p{L}{2}/u.test(text) || isMeant(text)) return word;
    const isBlurred = text.length >= LONG || /\p{L}\d+\p{L}{2}/u.test(text);
    const meant = otherReadings(isBlurred ? withLettersAlike(word) : word).find(
      other => isMeant(other.text) && other.likelihood > (LEAST_LIKELY[text.length] ?? 0),
    );
    return meant ? { ...word, text: meant.text } : word;
  };
  return rows.map(row => ({ ...row, words: row.words.map(corrected).map(withOunces) }));
}
