import { inkIn } from './ink.ts';
import {
  type Letter,
  type ReadLine,
  STRIP_HEIGHT,
  type Strip,
  stepsOf,
  stripOf,
  textOfLetters,
} from './letters.ts';
import type { Picture } from './picture.ts';
import type { Place } from './places.ts';
import { yAt } from './textLines.ts';
import { ALPHABET } from './textNetworks.ts';

// The alphabet of the text recognition has no "½", "¼" and "¾". Where one may stand, its two digits are
// read one by one.

const FRACTIONS = ['1/2', '1/4', '3/4', '1/3', '2/3', '1/8'];

/** What is read instead of a fraction: "1%", "y4", "1h", "14", or nothing. */
const MISREAD = /^[\d%/&hIlVvXxYyZz]{0,3}$/;

/** Neighbouring lines reach this far into a strip. */
const EDGE = 4;

/** Finds the characters in a strip by the white between them. */
function charactersIn(strip: Strip) {
  const { inkAt } = inkIn(strip);
  const characters: Place[] = [];
  for (let x = 0; x < strip.length; x++) {
    let [top, bottom] = [STRIP_HEIGHT, 0];
    for (let y = EDGE; y < STRIP_HEIGHT - EDGE; y++) {
      if (inkAt(x, y) > 0.45) [top, bottom] = [Math.min(top, y), y];
    }
    if (bottom === 0) continue;
    const last = characters.at(-1);
    // The upper digit may stand apart.
    const isLower = last && bottom - last.bottom > 8 && x - last.right < 7;
    if (last && (last.right === x - 1 || isLower)) {
      last.right = x;
      last.top = Math.min(last.top, top);
      last.bottom = Math.max(last.bottom, bottom);
    } else characters.push({ left: x, right: x, top, bottom });
  }
  return characters;
}

const hasSizeOfFraction = ({ left, right, top, bottom }: Place) => {
  const [width, height] = [right - left, bottom - top];
  return height > STRIP_HEIGHT * 0.4 && width > height * 0.5 && width < height * 1.7;
};

/** The digits stand this far from the top left corner, in widths and heights of the fraction. */
const UPPER = { across: 0.22, down: 0.28 };
const LOWER = { across: 0.78, down: 0.73 };

/** True fractions reach 0.55 or more, and other characters less than 0.45. */
const SURE = 0.55;
/** Where no figure was read in an amount, the lower digit is enough. */
const SURE_BELOW = 0.6;

/** Returns how likely each digit stands above and below the stroke of a fraction. */
async function digitsAt(picture: Picture, line: ReadLine, character: Place) {
  const { left, right, top, bottom } = character;
  const scale = line.height / STRIP_HEIGHT;
  const [width, height] = [(right - left + 1) * scale, (bottom - top + 1) * scale];
  const readDigit = async ({ across, down }: typeof UPPER) => {
    const middle = line.left + left * scale + across * width;
    const y = yAt(line, middle) + (top - STRIP_HEIGHT / 2) * scale + down * height;
    const strip = stripOf(picture, {
      middle,
      left: middle - 0.3 * width,
      right: middle + 0.3 * width,
      height: 0.75 * height,
      curve: [y, line.curve[1], 0],
    });
    const { paper } = inkIn(line.strip);
    const steps = await stepsOf(withoutStroke(strip, paper, { across, down }, width / height));
    return (digit: string) => Math.max(...steps.map(likely => likely(ALPHABET.indexOf(digit))));
  };
  return { above: await readDigit(UPPER), below: await readDigit(LOWER) };
}

/** A narrow "1" above the stroke is often not seen, unlike other digits. */
const UNSEEN = 0.1;

/** Returns a fraction, and how sure it is. `isFigure` tells that other figures were read at its place. */
async function fractionAt(
  picture: Picture,
  line: ReadLine,
  character: Place,
  isFigure: boolean,
): Promise<Pick<Letter, 'text' | 'confidence'> | undefined> {
  const { above, below } = await digitsAt(picture, line, character);
  const upper = (digit: string) => above(digit) + (digit === '1' && !isFigure ? UNSEEN : 0);
  const likelihoodOf = (fraction: string) => upper(fraction[0]) * below(fraction[2]);
  const best = FRACTIONS.reduce((a, b) => (likelihoodOf(b) > likelihoodOf(a) ? b : a));
  const isFraction = isFigure ? likelihoodOf(best) > SURE : below(best[2]) > SURE_BELOW;
  // There is no other half.
  const confidence = best === '1/2' ? below('2') : above(best[0]) * below(best[2]);
  return isFraction ? { text: best, confidence } : undefined;
}

/** Removes the stroke between the digits, and what is beyond it. */
function withoutStroke(
  { values, length }: Strip,
  paper: number,
  { across, down }: typeof UPPER,
  shape: number,
) {
  const size = values.length / 3;
  const isUpper = across < 0.5;
  const digit = values.map((value, place) => {
    const column = place % length;
    const row = Math.floor((place % size) / length);
    const x = across - 0.3 + (0.75 * column) / STRIP_HEIGHT / shape;
    const y = down + 0.75 * (row / STRIP_HEIGHT - 0.5);
    return (isUpper ? x + y > 0.85 : x + y < 1.15) ? paper : value;
  });
  return { values: digit, length };
}

/** What stands in front of the fraction of an amount: "• 1" */
const AMOUNT = /^[\WOeo]?\d?$/;

/** Puts fractions into a line, instead of what was read at their places. */
export async function withFractions(picture: Picture, line: ReadLine): Promise<ReadLine> {
  const scale = line.height / STRIP_HEIGHT;
  let { letters } = line;
  for (const character of charactersIn(line.strip).filter(hasSizeOfFraction)) {
    const left = line.left + (character.left - 5) * scale;
    const right = line.left + (character.right + 4) * scale;
    const before = letters.filter(({ x }) => x <= left);
    const behind = letters.filter(({ x }) => x >= right);
    const misread = textOfLetters(letters.filter(({ x }) => x > left && x < right));
    if (!MISREAD.test(misread)) continue;
    const isInAmount = AMOUNT.test(textOfLetters(before)) && /^\D*$|^1$/.test(misread);
    // A picture may follow the last word.
    const isInText = /^[%/]?$/.test(misread) && behind.length > 0;
    const isUnread = isInAmount || isInText;
    if (!isUnread && !misread) continue;
    const fraction = await fractionAt(picture, line, character, !isUnread);
    if (!fraction) continue;
    letters = [
      ...before,
      { ...fraction, x: (left + right) / 2, space: 1 },
      ...behind.map((letter, place) => (place === 0 ? { ...letter, space: 1 } : letter)),
    ];
  }
  return { ...line, letters };
}
