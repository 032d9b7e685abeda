import { tellStep } from '../core/tellStep.ts';
import { readablePaper } from './paper.ts';
import { openedPhoto, type Photo, type Picture, turned } from './picture.ts';
import { textSimilarity } from './textSimilarity.ts';
import { type Row, rowsOf, textOf, withFractions, withPricesReadAgain } from './words.ts';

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

type Page = { picture: Picture; rows: Row[] };

/**
 * The text recognition reports a confidence of 80 % or more for an upright page, and of 35 to 50 %
 * for any other.
 */
const LEGIBLE = 65;

/**
 * Turns a photo until it can be read, because photos lie on their side if the phone was held flat
 * above the paper.
 */
async function uprightPage(photo: Photo): Promise<Page> {
  let best = { confidence: -1, page: {} as Page };
  let upright = await openedPhoto(photo);
  for (const _quarter of [0, 1, 2, 3]) {
    const picture = readablePaper(upright);
    const { rows, confidence } = await rowsOf(picture);
    if (confidence > best.confidence) best = { confidence, page: { picture, rows } };
    if (confidence > LEGIBLE) break;
    upright = turned(upright);
  }
  return best.page;
}

export const joinedSections = (sections: Row[][]) => sections.reduce(joined, []);

/** Returns the rows of a receipt from top to bottom. */
export async function receiptRows(photo: Photo) {
  const { picture, rows } = await uprightPage(photo);
  tellStep('Checking the prices');
  return withPricesReadAgain(picture, rows);
}

export async function pageRows(photo: Photo) {
  const { picture, rows } = await uprightPage(photo);
  return withFractions(picture, rows);
}
