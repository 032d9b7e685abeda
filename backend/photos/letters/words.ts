import { type OtherLetter, type ReadLine, STRIP_HEIGHT, textOfLetters } from './letters.ts';
import type { Place } from './places.ts';
import { mean, median } from './statistics.ts';
import { yAt } from './textLines.ts';

/** A word on the paper, with its place. */
export type Word = Place & {
  text: string;
  /** How sure the text recognition is, in percent. */
  confidence?: number;
  doubts?: Doubt[];
};

/** A letter of a word that may be another one. */
export type Doubt = OtherLetter & { place: number };

export type Row = {
  /** From left to right. */
  words: Word[];
  /** The number of the column that the row belongs to, in the order in which columns are read. */
  block?: number;
};

/** Returns how wide most letters are. */
export const letterWidthOf = (words: Word[]) =>
  median(words.map(({ left, right, text }) => (right - left) / text.length));

export const textOf = ({ words }: Row) => words.map(({ text }) => text).join(' ');

const DIGITS: Record<string, string> = {
  o: '0',
  O: '0',
  s: '5',
  S: '5',
  g: '9',
  G: '6',
  I: '1',
  l: '1',
  z: '2',
};

/** Corrects letters that look like digits, and the reverse. */
const corrected = (word: string) =>
  word
    // Books print figures like small letters: "500ml" is read as "sooml", and "900g" as "goog". On
    // receipts, "600ML" is read as "GOOML".
    .replace(/^(?=\w*[oO\d])[oOsSgGIlz\d]{3}(?=(m?l|k?g|ML)$)/, number =>
      number.replace(/\D/g, letter => DIGITS[letter]),
    )
    // The "t" of a hand
    .replace(/(?<!\p{L}{3})\+(?=\p{Ll})|(?<=\p{Ll})\+(?!\p{L}{3})/gu, 't')
    .replace(/^l$/, '1')
    .replace(/^e(99|9g|g9)(?=s?$)/, 'egg')
    // "lcing", "lceberg"
    .replace(/^l(?=c(ing|e))/, 'I')
    .replace(/(?<=^|\d)0(?=Z$)/, 'O')
    .replace(/(?<=\d)[Oo]+(?!Z$)/g, zeros => '0'.repeat(zeros.length))
    .replace(/(?<=\p{L})0+(?!\d)|(?<!\d)0+(?=\p{L})/gu, zeros => 'O'.repeat(zeros.length))
    .replace(/^[Oo](?=m?g$)/, '0')
    .replace(/(?<=^|\d|\/)[1I](?=bs?$)/, 'l')
    .replace(/^[Il](?=(LB|L|CT|GAL|PK|KG)$)/, '1')
    .replace(/(?<=\p{Ll}{2})1|1(?=\p{Ll}{2})/gu, 'l');

/** How far a letter is from the one before it, compared with most letters of its line. */
function gapsIn({ letters, height }: ReadLine) {
  const distances = letters.map(({ x }, place) => x - (letters[place - 1]?.x ?? x));
  const usual = letters.length > 1 ? median(distances.slice(1)) : height / 2;
  return { usual, gaps: distances.map(distance => distance / usual) };
}

const NARROW = /[iljI]/;
const WIDE = /[mwMWOGNH]/;

/** Returns whether all letters of a text are equally wide, as tills and typewriters print them. */
export function isMonospaced(lines: ReadLine[]) {
  const narrow: number[] = [];
  const wide: number[] = [];
  for (const line of lines) {
    const { gaps } = gapsIn(line);
    line.letters.forEach(({ text }, place) => {
      const pair = (line.letters[place - 1]?.text ?? '') + text;
      if (!/^[a-z]{2}$/i.test(pair) || gaps[place] > EQUALLY_WIDE) return;
      if (NARROW.test(pair)) narrow.push(gaps[place]);
      else if (WIDE.test(pair)) wide.push(gaps[place]);
    });
  }
  return mean(narrow) > 0.85 * mean(wide);
}

/**
 * If all characters are equally wide, a letter behind a space is two widths from the one before it.
 */
const EQUALLY_WIDE = 1.6;

/** Narrow marks aren't seen in the middle of their width. */
const MARK = /[.,:;'’]/;

/** The network often misses the space behind a full stop or a comma, and the one in "1 egg". */
function isSpaceMissed({ letters }: ReadLine, place: number, gap: number) {
  const [before, mark, ...next] = [-2, -1, 0, 1, 2, 3].map(i => letters[place + i]?.text ?? ' ');
  if (mark === ',' && /^20\d\d/.test(next.join(''))) return true;
  if (!/\p{L}/u.test(next[0])) return false;
  if (place === 1 && /[1l]/.test(mark)) return gap > 1 && /\p{Ll}/u.test(next[0]);
  return /[,;:!?)]/.test(mark) || (mark === '.' && /[\d\p{Ll}]/u.test(before));
}

/** How likely a space must be: anywhere, and in a wide gap. */
const SPACE_SEEN = 0.05;
const SPACE_IN_GAP = 0.012;
const WIDE_GAP = 1.15;
const WIDEST_GAP = 3;

/** Returns whether there is a space in front of a letter, if all characters are equally wide. */
function isSpaceBetween({ letters }: ReadLine, place: number, gaps: number[]) {
  const [before, mark, letter] = [-2, -1, 0].map(i => letters[place + i]?.text ?? '');
  const isLikely = letters[place].space > 0.5;
  if (/^\d[.,:]\d$/.test(before + mark + letter) && !isLikely) return false;
  const width = mean(gaps.slice(1).filter(gap => gap < EQUALLY_WIDE));
  const sinceMark = before && MARK.test(mark) ? gaps[place - 1] - width : 0;
  const gap = (gaps[place] + sinceMark) / width;
  return gap > EQUALLY_WIDE || (gap > 1.15 && isLikely);
}

/** Returns whether there is a space in front of each letter. */
function spacesIn(line: ReadLine, areEquallyWide: boolean) {
  const { gaps } = gapsIn(line);
  return line.letters.map(({ space }, place) => {
    const gap = gaps[place];
    if (isSpaceMissed(line, place, gap)) return true;
    if (areEquallyWide) return isSpaceBetween(line, place, gaps);
    return space > (gap > WIDE_GAP ? SPACE_IN_GAP : SPACE_SEEN) || gap > WIDEST_GAP;
  });
}

/** Returns the height of the letters, without the white above and below them. */
function letterHeight({ strip: { values, length }, height }: ReadLine) {
  const inks = Array.from({ length: STRIP_HEIGHT }, (_, row) => {
    const points = [...values.subarray(row * length, (row + 1) * length)];
    const paper = mean(points);
    return mean(points.map(point => Math.abs(point - paper)));
  });
  const isText = (ink: number) => ink > 0.75 * Math.min(...inks) + 0.25 * Math.max(...inks);
  return ((inks.findLastIndex(isText) - inks.findIndex(isText) + 1) * height) / STRIP_HEIGHT;
}

/** Tells how high a point would be if the paper were flat and level. */
export type Level = (x: number, y: number) => number;

const doubtsIn = (letters: ReadLine['letters']): Doubt[] =>
  letters.flatMap(({ others = [] }, place) => others.map(other => ({ place, ...other })));

/** Divides a line into words. */
export function wordsOf(line: ReadLine, level: Level, areEquallyWide: boolean): Word[] {
  const { letters } = line;
  const { usual } = gapsIn(line);
  const spaces = spacesIn(line, areEquallyWide);
  const words: ReadLine['letters'][] = [];
  letters.forEach((letter, place) => {
    if (place === 0 || spaces[place]) words.push([letter]);
    else words[words.length - 1].push(letter);
  });
  const half = letterHeight(line) / 2;
  return words.map(word => {
    const left = word[0].x - usual / 2;
    const right = word[word.length - 1].x + usual / 2;
    const middle = level((left + right) / 2, yAt(line, (left + right) / 2));
    return {
      text: corrected(textOfLetters(word)),
      confidence: 100 * mean(word.map(({ confidence }) => confidence)),
      doubts: doubtsIn(word),
      left,
      right,
      top: middle - half,
      bottom: middle + half,
    };
  });
}
