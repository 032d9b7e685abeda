import { PSM } from 'tesseract.js';
import { heightOf, type Mark, marksIn, type Place, widthOf } from './marks.ts';
import type { Picture } from './picture.ts';
import { type Row, read } from './words.ts';

// The text recognition doesn't know "½", "¼" and "¾". They are found by their form, and their two
// digits are read one by one.

const FRACTIONS = ['1/2', '1/3', '2/3', '1/4', '3/4', '1/8'];

/** Joins marks that stand above each other, as the digits and the stroke of a fraction do. */
function charactersOf(marks: Mark[]) {
  const characters: Place[] = [];
  for (const { left, right, top, bottom } of marks.toSorted((a, b) => a.left - b.left)) {
    const last = characters.at(-1);
    // The upper digit may stand apart.
    const isRaised = last && bottom - last.bottom > (bottom - top) * 0.25;
    if (last && left <= last.right + (isRaised ? (bottom - top) * 0.2 : 0)) {
      last.right = Math.max(last.right, right);
      last.top = Math.min(last.top, top);
      last.bottom = Math.max(last.bottom, bottom);
    } else characters.push({ left, right, top, bottom });
  }
  return characters;
}

/** Returns how much of a part of the character is ink. The part is given in shares of its size. */
function inkIn({ points, width }: Picture, character: Place, across: number[], down: number[]) {
  const place = (from: number, length: number, shares: number[]) =>
    shares.map(share => Math.round(from + length * share));
  const [left, right] = place(character.left, widthOf(character), across);
  const [top, bottom] = place(character.top, heightOf(character), down);
  let ink = 0;
  for (let y = top; y < bottom; y++) {
    for (let x = left; x < right; x++) ink += Number(points[y * width + x] < 128);
  }
  return ink / ((right - left) * (bottom - top));
}

/** What the text recognition makes of fractions: "%", "Ya", "1¥", "4" … */
const MISREAD = /^\W*\d?([%¥¢&*?€£]\S{0,2}|[YV]\S{0,2}|\d?[“”"'»«]?)$/;

/** A fraction has a digit at the top left and one at the bottom right, and two empty corners. */
function hasFormOfFraction(page: Picture, character: Place, rowHeight: number) {
  const [width, height] = [widthOf(character), heightOf(character)];
  return (
    height > rowHeight * 0.6 &&
    width > height * 0.6 &&
    width < height * 1.7 &&
    inkIn(page, character, [0, 0.2], [0.7, 1]) < 0.4 &&
    inkIn(page, character, [0.82, 1], [0, 0.3]) < 0.2 &&
    inkIn(page, character, [0, 0.3], [0, 0.5]) > 0.2 &&
    inkIn(page, character, [0.65, 1], [0.5, 1]) > 0.2
  );
}

async function fractionAt(page: Picture, character: Place) {
  const [width, height] = [widthOf(character), heightOf(character)];
  const digit = async (x: number, y: number, digits: string) => {
    const part = {
      left: Math.floor(character.left + x * width),
      top: Math.floor(character.top + y * height),
      width: Math.ceil((x ? 0.46 : 0.4) * width),
      height: Math.ceil(0.58 * height),
      scale: 60 / (0.58 * height),
    };
    const rules = { tessedit_pageseg_mode: PSM.SINGLE_CHAR, tessedit_char_whitelist: digits };
    return (await read(page, part, rules)).lines[0]?.[0]?.text;
  };
  const below = await digit(0.54, 0.42, '2348');
  // A thin "1" often isn't recognised at all.
  const above = below === '2' ? '1' : ((await digit(0, 0, '123')) ?? '1');
  return FRACTIONS.find(fraction => fraction === `${above}/${below}`);
}

/** Returns what was read at the place of a character. */
function wordAt({ words }: Row, character: Place) {
  const middle = (character.left + character.right) / 2;
  return words.find(({ left, right }) => left < middle && right > middle);
}

/** Puts a fraction into the row, instead of what was read at its place. */
function withFraction({ words, ...row }: Row, character: Place, fraction: string): Row {
  const misread = wordAt({ words }, character);
  // "1½" was read as one word, such as "1%".
  const isWhole = misread && character.left - misread.left > heightOf(character) * 0.3;
  const whole = isWhole ? `${misread.text.match(/^\d+/)?.[0] ?? ''} ` : '';
  const word = { ...character, text: `${whole}${fraction}`.trim() };
  const others = words.filter(other => other !== misread);
  return { ...row, words: [...others, word].sort((a, b) => a.left - b.left) };
}

/** Corrects the fractions in the rows of a page. */
export async function withFractions(page: Picture, rows: Row[]): Promise<Row[]> {
  const { marks } = marksIn(page);
  const result: Row[] = [];
  for (const row of rows) {
    const [first] = row.words;
    const top = Math.min(...row.words.map(word => word.top));
    const bottom = Math.max(...row.words.map(word => word.bottom));
    const height = bottom - top;
    const isInRow = (mark: Mark) =>
      mark.left > first.left - 1.5 * height &&
      mark.right < first.left + 2.5 * height &&
      mark.top + mark.bottom > 2 * top &&
      mark.top + mark.bottom < 2 * bottom;
    let corrected = row;
    for (const character of charactersOf(marks.filter(isInRow))) {
      const isMisread = MISREAD.test(wordAt(row, character)?.text ?? '');
      if (!isMisread || !hasFormOfFraction(page, character, height)) continue;
      const fraction = await fractionAt(page, character);
      if (fraction) corrected = withFraction(corrected, character, fraction);
    }
    result.push(corrected);
  }
  return result;
}
