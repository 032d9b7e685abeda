import { dewarped } from './dewarp.ts';
import { withEvenLight } from './evenLight.ts';
import { heightOf, type Mark, marksIn } from './marks.ts';
import { median } from './median.ts';
import { onlyText, type PaperKind } from './onlyText.ts';
import { type Picture, turned } from './picture.ts';
import { textLinesIn } from './textLines.ts';

/** Letters stand closer to each other than the lines of a text. */
const WIDEST_GAP = 0.6;

/** Returns how many letters stand close to the one before them. */
const closeLetters = (marks: Mark[]) =>
  textLinesIn(marks).flatMap(({ letters, letterHeight }) =>
    letters.filter(
      ({ left }, place) => place > 0 && left - letters[place - 1].right < WIDEST_GAP * letterHeight,
    ),
  ).length;

const sideways = (mark: Mark): Mark => ({
  ...mark,
  left: mark.top,
  right: mark.bottom,
  top: mark.left,
  bottom: mark.right,
});

/** Returns whether the lines of text run from the top to the bottom of the picture. */
function isSideways(picture: Picture) {
  const { marks } = marksIn(picture);
  return closeLetters(marks.map(sideways)) > closeLetters(marks);
}

/** Less than this is no text, but the pattern of something else. */
const FEWEST_LETTERS = 30;
/** Smaller letters are enlarged, because the text recognition confuses them. */
const LETTER_HEIGHT = 28;
const MOST_ENLARGED = 2;

/**
 * Returns the text on a photographed paper, evenly lit and in straight, level lines. It may stand on
 * its head. Returns nothing if there is no text.
 */
export function readablePaper(photo: Picture, kind: PaperKind): Picture | undefined {
  const even = withEvenLight(photo);
  const { text, lines } = onlyText(isSideways(even) ? turned(even) : even, kind);
  const letters = lines.flatMap(line => line.letters);
  if (letters.length < FEWEST_LETTERS) return undefined;
  const enlarged = LETTER_HEIGHT / median(letters.map(heightOf));
  return dewarped(text, lines, Math.min(Math.max(enlarged, 1), MOST_ENLARGED));
}
