import { withLevelRows } from './levelRows.ts';
import { eraseAllButText } from './marks.ts';
import { onlyPaper } from './onlyPaper.ts';
import type { Picture } from './picture.ts';

// Makes a photo of printed paper readable: it shows only the paper, evenly lit and with level rows.
// Otherwise a price could be read as part of another row, and the grain of the table as words.

/** Returns the picture of a receipt or a page in a readable form. */
export function readablePaper(photo: Picture): Picture {
  const paper = onlyPaper(photo);
  eraseAllButText(paper);
  return withLevelRows(paper);
}
