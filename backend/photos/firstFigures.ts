import { type Letter, type ReadLine, stepsOf, stripOf } from './letters.ts';
import type { Picture } from './picture.ts';
import { ALPHABET } from './textNetworks.ts';

/** Lines begin this far in front of their first letter, in line heights, unless one is missing. */
const FARTHEST = 0.65;
const SURE = 0.8;

const DIGITS = [...'123456789'];

/**
 * Finds the number in "2 tbsp oil" on a blurred photo, where the text recognition overlooks a single
 * digit in front of a word. On its own it is read.
 */
export async function withFirstFigure(picture: Picture, line: ReadLine): Promise<ReadLine> {
  const [first] = line.letters;
  if (!/\p{Ll}/u.test(first.text) || first.x - line.left < FARTHEST * line.height) return line;
  const right = first.x - 0.3 * line.height;
  const steps = await stepsOf(
    stripOf(picture, { ...line, left: line.left - 0.2 * line.height, right }),
  );
  const likelihoodOf = (digit: string) =>
    Math.max(...steps.map(likely => likely(ALPHABET.indexOf(digit))));
  const digit = DIGITS.reduce((a, b) => (likelihoodOf(b) > likelihoodOf(a) ? b : a));
  if (likelihoodOf(digit) < SURE) return line;
  const figure: Letter = {
    text: digit,
    x: (line.left + right) / 2,
    confidence: likelihoodOf(digit),
    space: 1,
  };
  return { ...line, letters: [figure, { ...first, space: 1 }, ...line.letters.slice(1)] };
}
