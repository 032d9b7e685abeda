import type { LineOnPage } from './columns.ts';
import { withFractions } from './fractions.ts';
import { type ReadLine, readLine, textOfLetters } from './letters.ts';
import type { Picture } from './picture.ts';

// A figure or a fraction at the beginning of a line may not be found as text: "½ red
// pepper" becomes "red pepper". Such a line begins farther right than those above and
// below it, or with a unit.

/** Beginnings are this wide, in heights of a letter. */
const NARROWEST = 0.8;
const WIDEST = 4;

/** Nothing but a lost number stands in front of these. */
const UNIT = /^(cups?|tsp|tbsp|teaspoons?|tablespoons?)(?!\p{Ll}*ed)/iu;
const WIDEST_FRACTION = 2.5;

/** Figures and fractions, and what they are misread as. */
const FIGURE = /^[\dIlyYvV%/]{1,4}$/;

/** Returns how far left of a line both of its neighbours begin. */
function indentOf(line: LineOnPage, lines: LineOnPage[]) {
  const isInColumn = ({ left, right }: LineOnPage) => left < line.right && right > line.left;
  const near = lines.filter(
    other => isInColumn(other) && Math.abs(other.top - line.top) < 4 * line.letterHeight,
  );
  const above = near.filter(({ top }) => top < line.top).sort((a, b) => b.top - a.top)[0];
  const below = near.filter(({ top }) => top > line.top).sort((a, b) => a.top - b.top)[0];
  const areAligned = above && below && Math.abs(above.left - below.left) < line.letterHeight / 2;
  const indent = areAligned ? (line.left - above.left) / line.letterHeight : 0;
  return indent > NARROWEST && indent < WIDEST ? indent * line.letterHeight : 0;
}

/**
 * Reads a line again from where its neighbours begin, and returns it if a figure stands there.
 * `place` is where the line stands among the `lines` of the page.
 */
export async function withLostBeginning(
  picture: Picture,
  line: ReadLine,
  place: LineOnPage,
  lines: LineOnPage[],
): Promise<ReadLine | undefined> {
  const isUnit = UNIT.test(textOfLetters(line.letters));
  const indent = indentOf(place, lines) || (isUnit ? WIDEST_FRACTION * place.letterHeight : 0);
  if (!indent) return undefined;
  const longer = await withFractions(
    picture,
    await readLine(picture, { ...line, left: line.left - indent }),
  );
  const beginning = longer.letters.filter(
    ({ x }) => x < line.letters[0].x - place.letterHeight / 2,
  );
  return FIGURE.test(textOfLetters(beginning)) ? longer : undefined;
}
