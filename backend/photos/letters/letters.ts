import type { Picture } from './picture.ts';
import { mean } from './statistics.ts';
import { lengthOf, type TextLine, yAt } from './textLines.ts';
import { ALPHABET, readText } from './textNetworks.ts';

/** A character in a line. */
export type Letter = {
  text: string;
  x: number;
  /** From 0 to 1. */
  confidence: number;
  /** How likely there is a space in front of it. */
  space: number;
  /** What else may stand there, if it is faint or blurred. */
  others?: OtherLetter[];
};

export type OtherLetter = {
  text: string;
  /** How likely it is, compared with the character that was read. */
  likelihood: number;
};

/** A line of text, cut out of the picture and made straight. */
export type Strip = { values: Float32Array; length: number };

export type ReadLine = TextLine & { strip: Strip; letters: Letter[]; confidence: number };

/** The height that the network expects. It reads in steps of 8 points. */
export const STRIP_HEIGHT = 48;
const STEP = 8;

const NOTHING = 0;
const SPACE = ALPHABET.length - 1;
/** The others are Chinese, or look like one of these. */
const CHARACTERS = [...ALPHABET.keys()].filter(place =>
  /^[!-~°•·￡ÉéèàáäËíìÓóòÜüú]$/.test(ALPHABET[place]),
);

export const textOfLetters = (letters: Letter[]) => letters.map(({ text }) => text).join('');

/** Returns the length that a line has when it is as high as the network expects. */
export const stripLength = (line: TextLine) => (lengthOf(line) / line.height) * STRIP_HEIGHT;

/** Cuts out a line. Its letters can be made wider than they are. */
export function stripOf({ points, width, height }: Picture, line: TextLine, widened = 1): Strip {
  const scale = line.height / STRIP_HEIGHT;
  const length = STEP * Math.max(2, Math.ceil(stripLength(line) * (widened / STEP)));
  const size = STRIP_HEIGHT * length;
  const values = new Float32Array(3 * size);
  for (let column = 0; column < length; column++) {
    const along = line.left + ((column + 0.5) * scale) / widened;
    const slope = line.curve[1] + 2 * line.curve[2] * (along - line.middle);
    const [middle, steepness] = [yAt(line, along), Math.hypot(1, slope)];
    for (let row = 0; row < STRIP_HEIGHT; row++) {
      const away = ((row + 0.5 - STRIP_HEIGHT / 2) * scale) / steepness;
      const x = Math.min(Math.max(along - away * slope - 0.5, 0), width - 1.01);
      const y = Math.min(Math.max(middle + away - 0.5, 0), height - 1.01);
      const [left, top] = [Math.floor(x), Math.floor(y)];
      const at = top * width + left;
      const above = points[at] + (x - left) * (points[at + 1] - points[at]);
      const below = points[at + width] + (x - left) * (points[at + width + 1] - points[at + width]);
      values[row * length + column] = (above + (y - top) * (below - above)) / 127.5 - 1;
    }
  }
  // The network expects three colours.
  values.copyWithin(size, 0, size);
  values.copyWithin(2 * size, 0, size);
  return { values, length };
}

/**
 * Returns for each step along a strip a function that tells how likely a character stands there.
 */
export async function stepsOf({ values, length }: Strip) {
  const likely = await readText(values, STRIP_HEIGHT, length);
  return Array.from(
    { length: likely.length / ALPHABET.length },
    (_, step): Step =>
      character =>
        likely[step * ALPHABET.length + character],
  );
}
type Step = (character: number) => number;

/** The network's likeliest answer is often that there is nothing where a letter is blurred. */
const FAINT = 0.5;

function characterAt(likely: Step) {
  const letter = CHARACTERS.reduce((best, other) => (likely(other) > likely(best) ? other : best));
  const other = Math.max(likely(NOTHING), likely(SPACE));
  return likely(letter) > FAINT * other ? letter : NOTHING;
}

/** What is less likely, compared with the character that was read, is no doubt. */
const POSSIBLE = 0.004;

/** Returns what else may stand where a character was read. */
function othersIn(steps: Step[], character: number): OtherLetter[] {
  const likelihoodOf = (other: number) => Math.max(...steps.map(likely => likely(other)));
  const read = likelihoodOf(character);
  return CHARACTERS.filter(other => other !== character)
    .map(other => ({ text: ALPHABET[other], likelihood: likelihoodOf(other) / read }))
    .filter(({ likelihood }) => likelihood > POSSIBLE);
}

async function readStrip(strip: Strip, line: TextLine): Promise<ReadLine> {
  const steps = await stepsOf(strip);
  const letters: Letter[] = [];
  let [before, space] = [NOTHING, 0];
  for (const [step, likely] of steps.entries()) {
    const character = characterAt(likely);
    space = Math.max(space, likely(SPACE));
    // A wide letter is seen several times.
    if (character !== NOTHING && character !== before) {
      const end = steps.findIndex((next, place) => place > step && characterAt(next) !== character);
      letters.push({
        text: ALPHABET[character].replace('￡', '£'),
        x: line.left + ((step + 0.5) / steps.length) * lengthOf(line),
        confidence: likely(character),
        space,
        others: othersIn(steps.slice(step, end < 0 ? undefined : end), character),
      });
      space = 0;
    }
    before = character;
  }
  const confidence = letters.length > 0 ? mean(letters.map(letter => letter.confidence)) : 0;
  return { ...line, strip, letters, confidence };
}

const CONFIDENT = 0.95;
/** What is read with less confidence is no text, however wide it is. */
const HOPELESS = 0.3;
/** Where the network isn't confident, letters may be lost, unless they are wider. */
const WIDTHS = [1, 1.6, 2.2];

/** Reads a line. */
export async function readLine(picture: Picture, line: TextLine): Promise<ReadLine> {
  const strip = stripOf(picture, line);
  let best: ReadLine | undefined;
  for (const width of WIDTHS) {
    const read = await readStrip(width === 1 ? strip : stripOf(picture, line, width), line);
    if (!best || read.confidence > best.confidence) best = { ...read, strip };
    if (best.confidence > CONFIDENT || best.confidence < HOPELESS) break;
  }
  return best as ReadLine;
}
