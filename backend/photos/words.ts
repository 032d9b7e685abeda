import { createRequire } from 'node:module';
import sharp from 'sharp';
import { createWorker, PSM, type Worker, type WorkerParams } from 'tesseract.js';
import type { Block } from './blocks.ts';
import type { Place } from './marks.ts';
import { median } from './median.ts';
import { openedPhoto, type Photo, type Picture } from './picture.ts';

/** A word on the paper, with its place. */
export type Word = Place & {
  text: string;
  /** How sure the text recognition is, in percent. */
  confidence?: number;
};

export type Row = {
  /** From left to right. */
  words: Word[];
  /** The number of the column that the row belongs to, in the order in which columns are read. */
  block?: number;
  /** The price as it was read the second time, when only digits were allowed. */
  priceAgain?: string;
};

export const textOf = ({ words }: Row) => words.map(({ text }) => text).join(' ');

const english = createRequire(import.meta.url)('@tesseract.js-data/eng') as {
  code: string;
  langPath: string;
};

let reader: Promise<Worker> | undefined;

/**
 * There is only one text recognition, because it takes a second to start and hundreds of megabytes.
 */
const startedReader = () => {
  reader ??= createWorker(english.code, undefined, {
    langPath: english.langPath,
    cacheMethod: 'none',
  });
  return reader;
};

export async function stopReading() {
  await (await reader)?.terminate();
  reader = undefined;
}

/** A part of the picture, and by how much it is enlarged before it is read. */
type Part = { left: number; top: number; width: number; height: number; scale: number };

const MARGIN = 20;

export async function read(picture: Picture, part: Part, rules: Partial<WorkerParams>) {
  const { left, top, width, height, scale } = part;
  const worker = await startedReader();
  await worker.setParameters({
    // Reads the page as one block, because a search for columns would separate the prices from the
    // names.
    tessedit_pageseg_mode: PSM.SINGLE_BLOCK,
    tessedit_char_whitelist: '',
    user_defined_dpi: '300',
    ...rules,
  });
  const raw = { width: picture.width, height: picture.height, channels: 1 } as const;
  const image = await sharp(picture.points, { raw })
    .extract({ left, top, width, height })
    .resize(Math.round(width * scale))
    .extend({ top: MARGIN, bottom: MARGIN, left: MARGIN, right: MARGIN, background: 'white' })
    .png({ compressionLevel: 1 })
    .toBuffer();
  const { data } = await worker.recognize(image, {}, { blocks: true, text: false });
  const printed = (data.blocks ?? []).flatMap(({ paragraphs }) =>
    paragraphs.flatMap(paragraph => paragraph.lines),
  );
  const lines = printed.map(({ words }) =>
    words.map(
      ({ text, bbox, confidence }): Word => ({
        text,
        confidence,
        left: left + (bbox.x0 - MARGIN) / scale,
        right: left + (bbox.x1 - MARGIN) / scale,
        top: top + (bbox.y0 - MARGIN) / scale,
        bottom: top + (bbox.y1 - MARGIN) / scale,
      }),
    ),
  );
  return { lines, confidence: data.confidence };
}

const AROUND_BLOCK = 12;

/**
 * Reads the blocks of a page one by one. Returns their rows, which must be level, and the confidence
 * of the text recognition in percent.
 */
export async function rowsIn(page: Picture, blocks: Block[]) {
  const rows: Row[] = [];
  let confidence = 0;
  for (const [number, block] of blocks.entries()) {
    const left = Math.floor(block.left);
    const top = Math.max(0, Math.floor(block.top) - AROUND_BLOCK);
    const width = Math.min(page.width, Math.ceil(block.right)) - left;
    const height = Math.min(page.height, Math.ceil(block.bottom) + AROUND_BLOCK) - top;
    const found = await read(page, { left, top, width, height, scale: 1 }, {});
    const inOrder = found.lines.toSorted((a, b) => a[0].top - b[0].top);
    confidence = Math.max(confidence, found.lines.length > 1 ? found.confidence : 0);
    rows.push(...inOrder.map(words => ({ words, block: number })));
  }
  return { rows, confidence };
}

/** Returns words that aren't in rows, such as those on a package. */
export async function scatteredWords(photo: Photo): Promise<Word[]> {
  const picture = await openedPhoto(photo);
  const { width, height } = picture;
  const rules = { tessedit_pageseg_mode: PSM.SPARSE_TEXT };
  const scale = 1600 / Math.max(width, height);
  const { lines } = await read(picture, { left: 0, top: 0, width, height, scale }, rules);
  return lines.flat();
}

const middleOf = ({ top, bottom }: Word) => (top + bottom) / 2;
const isPrice = ({ text }: Word) => /\d[.,:]\d\d/.test(text);

/**
 * Reads the column of prices again, enlarged and with only digits allowed, because prices matter
 * most and are misread most often.
 */
export async function withPricesReadAgain(receipt: Picture, rows: Row[]): Promise<Row[]> {
  const prices = rows.flatMap(({ words }) => words.findLast(isPrice) ?? []);
  const inColumn = prices.filter(({ right }) => right > receipt.width / 2);
  if (inColumn.length < 2) return rows;
  const letterWidth = median(inColumn.map(({ left, right, text }) => (right - left) / text.length));
  const left = Math.max(0, Math.floor(median(inColumn.map(word => word.left)) - 3 * letterWidth));
  const { width, height } = receipt;
  const column = { left, top: 0, width: width - left, height, scale: 1.5 };
  const digits = { tessedit_char_whitelist: '0123456789.-' };
  const { lines: again } = await read(receipt, column, digits);
  return rows.map(row => {
    const last = row.words[row.words.length - 1];
    const beside = again.find(
      ([price]) => Math.abs(middleOf(price) - middleOf(last)) < (last.bottom - last.top) / 2,
    );
    return beside ? { ...row, priceAgain: beside.map(({ text }) => text).join('') } : row;
  });
}
