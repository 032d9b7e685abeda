import { fractionAt } from './fractionNetwork.ts';
import { type Ink, inkIn } from './ink.ts';
import {
  type Letter,
  type ReadLine,
  readLine,
  STRIP_HEIGHT,
  type Strip,
  stripOf,
  textOfLetters,
} from './letters.ts';
import type { Picture } from './picture.ts';
import { boundsOf, type Place } from './places.ts';
import { yAt } from './textLines.ts';

// The text recognition reads "½" as "y2", "1h", "%" or nothing. Where one may stand, it is
// recognised by its shape.

/** What is read instead of a fraction: "1%", "y4", "1h", "14", or nothing. */
const MISREAD = /^[\d%/&,.hIlsVvWXxYyZz]{0,3}$/;

/** "16 tablespoons", but not "12 cup" and "14 cup", as "½" and "¼" are often read. */
const NUMBER = /^1[035-9]$/;
/** "1/4" with digits of the usual size is read rightly. */
const WHOLE = /\d\/\d/;

/** Neighbouring lines reach this far into a strip. */
const EDGE = 3;
const INK = 0.4;

/** Finds what is printed in a strip by the white between. */
function piecesIn({ length }: Strip, inkAt: Ink['inkAt']) {
  const pieces: Place[] = [];
  for (let x = 0; x < length; x++) {
    let [top, bottom] = [STRIP_HEIGHT, 0];
    for (let y = EDGE; y < STRIP_HEIGHT - EDGE; y++) {
      if (inkAt(x, y) > INK) [top, bottom] = [Math.min(top, y), y + 1];
    }
    if (bottom === 0) continue;
    const last = pieces.at(-1);
    const column = { left: x, right: x + 1, top, bottom };
    if (last?.right === x) pieces[pieces.length - 1] = boundsOf([last, column]);
    else pieces.push(column);
  }
  return pieces;
}

/** The digits and the stroke of a fraction may stand apart. */
const MOST_PIECES = 4;
const WIDEST_GAP = 7;

const hasSizeOfFraction = ({ left, right, top, bottom }: Place) => {
  const [width, height] = [right - left, bottom - top];
  return height > STRIP_HEIGHT / 3 && width > height * 0.35 && width < height * 1.7;
};

/** Returns all places in which a fraction may stand. */
function placesIn(pieces: Place[]) {
  return pieces.flatMap((_, start) => {
    const next = pieces.slice(start, start + MOST_PIECES);
    const end = next.findIndex(({ left }, place) => left - next[place - 1]?.right > WIDEST_GAP);
    const near = end < 0 ? next : next.slice(0, end);
    return near.map((_, place) => boundsOf(near.slice(0, place + 1))).filter(hasSizeOfFraction);
  });
}

/** What stands in front of the fraction of an amount: "• 1" */
const AMOUNT = /^[\WOeo]?\d?$/;

const SURE_IN_AMOUNT = 0.5;
/** What is less sure may be one if its figures can be read. */
const UNSURE = 0.3;
const SURE = 0.9;

/** Recipes hardly ask for these. */
const RARE = /^[357]\/8$/;

/**
 * The "1" of a typewriter and a blurred "8" look a little like a fraction, but are read as what they
 * are.
 */
const isSurelyRead = ([letter, ...others]: ReadLine['letters']) =>
  others.length === 0 && /^[15689]$/.test(letter?.text) && letter.confidence > SURE;

/** Letters aren't seen exactly in their middle. */
const INEXACT = 4;

/** Returns the letters in front of a place in a strip, those in it, and those behind. */
function lettersAt({ letters, left, height }: ReadLine, place: Place) {
  const scale = height / STRIP_HEIGHT;
  const start = left + (place.left - INEXACT) * scale;
  const end = left + (place.right + INEXACT) * scale;
  return {
    before: letters.filter(({ x }) => x <= start),
    within: letters.filter(({ x }) => x > start && x < end),
    behind: letters.filter(({ x }) => x >= end),
    start,
    middle: (start + end) / 2,
  };
}

/** The middle of a word's letter is closer to the next one than this part of the line's height. */
const CLOSE = 0.35;

type Fraction = Place & { text: string; confidence: number; isSure: boolean };

/**
 * Returns whether the figure in front of a place ends above its middle, as the upper one of a fraction
 * does.
 */
function isRaised(line: ReadLine, { x }: Letter, place: Place, inkAt: Ink['inkAt']) {
  const start = Math.round(((x - line.left) / line.height) * STRIP_HEIGHT) - INEXACT;
  for (let column = start; column < place.left; column++) {
    for (let y = Math.round((place.top + place.bottom) / 2) + 1; y < place.bottom; y++) {
      if (inkAt(column, y) > INK) return false;
    }
  }
  return true;
}

/** Returns the fraction at a place if one can stand there. */
function foundAt(line: ReadLine, place: Place, inkAt: Ink['inkAt']): Fraction[] {
  const { before, within, behind, start } = lettersAt(line, place);
  const last = before.at(-1);
  // A letter of a word, such as the "k" in a handwritten "Cookies"
  const isInWord = /\p{L}{2}$/u.test(textOfLetters(before));
  if (last && isInWord && start - last.x < CLOSE * line.height) return [];
  const misread = textOfLetters(within);
  const isInNumber = /^\d/.test(textOfLetters(behind));
  // The "/4" of "3/4" looks like a fraction, and so does the end of "1¼".
  const isPart =
    /^\/\d/.test(misread) && !!last && /\d/.test(last.text) && isRaised(line, last, place, inkAt);
  if (!MISREAD.test(misread) || NUMBER.test(misread) || isInNumber || isPart) return [];
  const isInAmount = AMOUNT.test(textOfLetters(before));
  // A picture may follow the last word.
  if (!isInAmount && !misread && behind.length === 0) return [];
  const { text, confidence } = fractionAt(inkAt, place);
  const around = textOfLetters([...before.slice(-1), ...within]);
  const isLikely = isInAmount && !WHOLE.test(around);
  const isOdd = isSurelyRead(within) || (misread && RARE.test(text));
  const isSure = confidence > (isLikely && !isOdd ? SURE_IN_AMOUNT : SURE);
  const mayBeOne = isSure || (isLikely && !isOdd && confidence > UNSURE);
  return text && mayBeOne ? [{ ...place, text, confidence, isSure }] : [];
}

/** Puts a fraction into a line, instead of what was read at its place. */
function withFraction(line: ReadLine, { text, confidence, ...place }: Fraction): ReadLine {
  const { before, behind, middle } = lettersAt(line, place);
  const [next, ...others] = behind;
  const letters = [...before, { text, confidence, x: middle, space: 1 }];
  return { ...line, letters: next ? [...letters, { ...next, space: 1 }, ...others] : letters };
}

const worthOf = ({ confidence, left, right }: Fraction) => confidence + (right - left) / 40;

/** Fractions may be higher than the line in which they were found, and begin farther left. */
const HIGHER = 1.2;
const FARTHER_LEFT = 0.3;

/** How surely the figures of a fraction must be read on their own. */
const SURE_FIGURE = 0.8;

/** The upper figure of a fraction stands in this part of its place, and the lower one in the other. */
const PART = 0.55;

/**
 * Reads a figure of a fraction on its own. The small network sees it less clearly than the text
 * recognition.
 */
async function figureAt(picture: Picture, line: ReadLine, place: Place, isUpper: boolean) {
  const scale = line.height / STRIP_HEIGHT;
  const [width, height] = [place.right - place.left, (place.bottom - place.top) / 2];
  const top = isUpper ? place.top : place.top + height;
  const start = isUpper ? place.left : place.right - PART * width;
  const left = line.left + start * scale;
  const right = left + PART * width * scale;
  const middle = (left + right) / 2;
  const margin = 0.3 * height * scale;
  const { letters, confidence } = await readLine(picture, {
    left: left - margin,
    right: right + margin,
    height: 1.25 * height * scale,
    middle,
    curve: [yAt(line, middle) + (top + height / 2 - STRIP_HEIGHT / 2) * scale, line.curve[1], 0],
  });
  const figure = textOfLetters(letters).match(isUpper ? /^[1-357]/ : /[2348]$/)?.[0];
  return confidence > SURE_FIGURE ? figure : undefined;
}

/** Reads the figures of a fraction, and leaves it out if it may be something else. */
async function checked(picture: Picture, line: ReadLine, found: Fraction, inkAt: Ink['inkAt']) {
  const lower = await figureAt(picture, line, found, false);
  if (!lower) return found.isSure ? found : undefined;
  const upper = (await figureAt(picture, line, found, true)) ?? '.';
  const whole = fractionAt(inkAt, found, new RegExp(`^${upper}/${lower}$`));
  // "3/2" was misread.
  return whole.text ? { ...found, ...whole } : found;
}

/** Puts all fractions into a line. */
export async function withFractions(picture: Picture, line: ReadLine): Promise<ReadLine> {
  const higher = {
    ...line,
    height: HIGHER * line.height,
    left: line.left - FARTHER_LEFT * line.height,
  };
  const strip = stripOf(picture, higher);
  const { inkAt } = inkIn(strip);
  const found = placesIn(piecesIn(strip, inkAt))
    .flatMap(place => foundAt(higher, place, inkAt))
    // A part of "3/4" may look like "1/4".
    .sort((one, other) => worthOf(other) - worthOf(one));
  const isApart = (one: Place, other: Place) =>
    one.left - other.right > WIDEST_GAP || other.left - one.right > WIDEST_GAP;
  const apart = found.filter((place, rank) =>
    found.slice(0, rank).every(surer => isApart(place, surer)),
  );
  let result: ReadLine = higher;
  for (const fraction of apart) {
    const whole = await checked(picture, higher, fraction, inkAt);
    if (whole?.text) result = withFraction(result, whole);
  }
  return { ...line, letters: result.letters };
}
