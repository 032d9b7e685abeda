import { reportStep } from '../core/processes/reportStep.ts';
import { type Block, blocksOf } from './blocks.ts';
import { withFractions } from './fractions.ts';
import { marksIn } from './marks.ts';
import type { PaperKind } from './onlyText.ts';
import { readablePaper } from './paper.ts';
import { openedPhoto, type Photo, type Picture, turned } from './picture.ts';
import { textLinesIn } from './textLines.ts';
import { textSimilarity } from './textSimilarity.ts';
import { type Row, rowsIn, textOf, withPricesReadAgain } from './words.ts';

const MOST_OVERLAP = 40;

/**
 * Joins two photos of a long receipt. The second one repeats some rows of the first, and the rows
 * at the edges may be cut.
 */
function joined(before: Row[], next: Row[]): Row[] {
  const texts = before.map(textOf);
  const nextTexts = next.map(textOf);
  let best = { likeness: 1.5, end: before.length, start: 0 };
  for (let end = Math.max(0, before.length - MOST_OVERLAP); end < before.length; end++) {
    for (let start = 0; start < Math.min(3, next.length); start++) {
      const pairs = texts
        .slice(end)
        .map((text, index) => textSimilarity(text, nextTexts[start + index] ?? ''));
      // Even different rows are a little similar, so this much doesn't count.
      const likeness = pairs.reduce((sum, pair) => sum + pair - 0.6, 0);
      if (likeness > best.likeness) best = { likeness, end, start };
    }
  }
  return [...before.slice(0, best.end), ...next.slice(best.start)];
}

type Paper = { picture: Picture; rows: Row[] };

/**
 * The text recognition reports a confidence of 80 % or more for an upright page, and of 35 to 50 %
 * for one that is upside down.
 */
const LEGIBLE = 65;

/** Reads a photographed paper, in whichever direction it lies. */
async function paperOn(
  photo: Photo,
  kind: PaperKind,
  blocksOn: (paper: Picture) => Block[],
): Promise<Paper | undefined> {
  reportStep('Looking for text');
  const paper = readablePaper(await openedPhoto(photo), kind);
  if (!paper) return undefined;
  reportStep('Reading the text');
  const page = { picture: paper, ...(await rowsIn(paper, blocksOn(paper))) };
  if (page.confidence > LEGIBLE) return page;
  const picture = turned(turned(paper));
  const other = { picture, ...(await rowsIn(picture, blocksOn(picture))) };
  return other.confidence > page.confidence ? other : page;
}

/** The prices of a receipt belong to the names on their left, so it is read as one block. */
const wholePaper = ({ width, height }: Picture) => [
  { left: 0, right: width, top: 0, bottom: height },
];

const columns = (paper: Picture) => blocksOf(textLinesIn(marksIn(paper).marks), paper.width);

export const joinedSections = (sections: Row[][]) => sections.reduce(joined, []);

/** Returns the rows of a receipt from top to bottom. */
export async function receiptRows(photo: Photo) {
  const page = await paperOn(photo, 'table', wholePaper);
  if (!page) return [];
  reportStep('Checking the prices');
  return withPricesReadAgain(page.picture, page.rows);
}

export async function pageRows(photo: Photo) {
  const page = await paperOn(photo, 'page', columns);
  return page ? withFractions(page.picture, page.rows) : [];
}

/** Returns the rows on the back of a package, column by column. */
export const packageRows = async (photo: Photo) =>
  (await paperOn(photo, 'table', columns))?.rows ?? [];
