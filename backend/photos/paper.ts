import { withLevelRows } from './levelRows.ts';
import { eraseAllButText } from './marks.ts';
import { onlyPaper } from './onlyPaper.ts';
import { inGrey, opened, type Picture } from './picture.ts';

// Makes a photo of printed paper readable: it shows only the paper, evenly lit and with level rows.
// Otherwise a price could be read as part of another row, and the grain of the table as words.

const LARGEST = { width: 1650, height: 2200 };

/**
 * Returns the photo of a receipt or a page in a readable form, after turning it clockwise by `turn`
 * degrees.
 */
export async function readablePaper(photo: Uint8Array, turn = 0): Promise<Picture> {
  const upright = opened(photo).rotate(turn);
  const picture = await inGrey(upright.resize({ ...LARGEST, fit: 'inside' }));
  const paper = onlyPaper(picture);
  eraseAllButText(paper);
  return withLevelRows(paper);
}
