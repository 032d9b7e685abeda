import { type ReadLine, STRIP_HEIGHT, type Strip, stepsOf, stripOf } from './letters.ts';
import type { Picture } from './picture.ts';
import { yAt } from './textLines.ts';
import { ALPHABET } from './textNetworks.ts';
import type { Place } from './words.ts';

// The alphabet of the text recognition has no "½", "¼" and "¾". They are found by their form, and
// their two digits are read one by one.

const FRACTIONS = ['1/2', '1/4', '3/4', '1/3', '2/3', '1/8'];

type IsInk = (x: number, y: number) => boolean;

/** Tells the ink of a strip from its paper, which may be darker. */
function inkIn({ values, length }: Strip): IsInk {
  const sorted = values.slice(0, STRIP_HEIGHT * length).sort();
  const [darkest, paper, brightest] = [0.02, 0.6, 0.98].map(
    share => sorted[Math.floor(share * sorted.length)],
  );
  const contrast = Math.max(paper - darkest, brightest - paper);
  return (x, y) => Math.abs(values[y * length + x] - paper) > 0.45 * contrast;
}

/** Neighbouring lines reach this far into a strip. */
const EDGE = 4;

/** Finds the characters in a strip by the white between them. */
function charactersIn({ length }: Strip, isInk: IsInk) {
  const characters: Place[] = [];
  for (let x = 0; x < length; x++) {
    let [top, bottom] = [STRIP_HEIGHT, 0];
    for (let y = EDGE; y < STRIP_HEIGHT - EDGE; y++) {
      if (isInk(x, y)) [top, bottom] = [Math.min(top, y), y];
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

/** A fraction has a digit at the top left and one at the bottom right, and two empty corners. */
function hasFormOfFraction({ left, right, top, bottom }: Place, isInk: IsInk) {
  const [width, height] = [right - left + 1, bottom - top + 1];
  const shareOfInk = (x0: number, x1: number, y0: number, y1: number) => {
    let [ink, all] = [0, 0];
    for (let y = top + Math.round(y0 * height); y < top + Math.round(y1 * height); y++) {
      for (let x = left + Math.round(x0 * width); x < left + Math.round(x1 * width); x++) {
        ink += isInk(x, y) ? 1 : 0;
        all += 1;
      }
    }
    return ink / all;
  };
  return (
    height > STRIP_HEIGHT * 0.4 &&
    width > height * 0.55 &&
    width < height * 1.7 &&
    shareOfInk(0, 0.2, 0.7, 1) < 0.4 &&
    shareOfInk(0.82, 1, 0, 0.3) < 0.2 &&
    shareOfInk(0, 0.3, 0, 0.5) > 0.2 &&
    shareOfInk(0.65, 1, 0.5, 1) > 0.2
  );
}

/** True fractions reach 0.5 or more, and other characters less than 0.15. */
const SURE = 0.3;

async function fractionAt(picture: Picture, line: ReadLine, character: Place) {
  const { left, right, top, bottom } = character;
  const scale = line.height / STRIP_HEIGHT;
  const [width, height] = [(right - left + 1) * scale, (bottom - top + 1) * scale];
  const digitAt = async (across: number, down: number) => {
    const middle = line.left + left * scale + across * width;
    const y = yAt(line, middle) + (top - STRIP_HEIGHT / 2) * scale + down * height;
    const steps = await stepsOf(
      stripOf(picture, {
        middle,
        left: middle - 0.3 * width,
        right: middle + 0.3 * width,
        height: 0.75 * height,
        curve: [y, line.curve[1], 0],
      }),
    );
    return (digit: string) => Math.max(...steps.map(likely => likely(ALPHABET.indexOf(digit))));
  };
  const [above, below] = [await digitAt(0.22, 0.28), await digitAt(0.78, 0.73)];
  const likelihoodOf = (fraction: string) => above(fraction[0]) * below(fraction[2]);
  const best = FRACTIONS.reduce((a, b) => (likelihoodOf(b) > likelihoodOf(a) ? b : a));
  return likelihoodOf(best) > SURE ? best : undefined;
}

/** Puts fractions into a line, instead of what was read at their places. */
export async function withFractions(picture: Picture, line: ReadLine): Promise<ReadLine> {
  const isInk = inkIn(line.strip);
  const scale = line.height / STRIP_HEIGHT;
  let { letters } = line;
  for (const character of charactersIn(line.strip, isInk)) {
    if (!hasFormOfFraction(character, isInk)) continue;
    const text = await fractionAt(picture, line, character);
    if (!text) continue;
    const left = line.left + (character.left - 5) * scale;
    const right = line.left + (character.right + 4) * scale;
    const fraction = { text, x: (left + right) / 2, confidence: 1, space: 1 };
    const behind = letters.filter(({ x }) => x >= right);
    letters = [
      ...letters.filter(({ x }) => x <= left),
      fraction,
      ...behind.map((letter, place) => (place === 0 ? { ...letter, space: 1 } : letter)),
    ];
  }
  return { ...line, letters };
}
