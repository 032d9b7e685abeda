import { createRequire } from 'node:module';
import sharp from 'sharp';
import { createWorker, PSM, type Worker, type WorkerParams } from 'tesseract.js';
import { median } from './median.ts';
import { openedPhoto, type Photo, type Picture } from './picture.ts';

/** A word on the paper, with its place. */
export type Word = { text: string; left: number; right: number; top: number; bottom: number };

export type Row = {
  /** From left to right. */
  words: Word[];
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

async function read(picture: Picture, part: Part, rules: Partial<WorkerParams>) {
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
      ({ text, bbox }): Word => ({
        text,
        left: left + (bbox.x0 - MARGIN) / scale,
        right: left + (bbox.x1 - MARGIN) / scale,
        top: top + (bbox.y0 - MARGIN) / scale,
        bottom: top + (bbox.y1 - MARGIN) / scale,
      }),
    ),
  );
  return { lines, confidence: data.confidence };
}

/**
 * Returns the rows of a page from top to bottom, and the confidence of the text recognition in
 * percent. The rows must be level.
 */
export async function rowsOf(page: Picture): Promise<{ rows: Row[]; confidence: number }> {
  const { width, height } = page;
  const whole = { left: 0, top: 0, width, height, scale: 1 };
  const { lines, confidence } = await read(page, whole, {});
  const rows = lines.map(words => ({ words }));
  return { rows: rows.toSorted((a, b) => a.words[0].top - b.words[0].top), confidence };
}

/** Returns words that aren't in rows, such as those on a package. */
export async function scatteredWords(photo: Photo): Promise<Word[]> {
  const picture = await openedPhoto(photo, 1600);
  const { width, height } = picture;
  const rules = { tessedit_pageseg_mode: PSM.SPARSE_TEXT };
  const { lines } = await read(picture, { left: 0, top: 0, width, height, scale: 1 }, rules);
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

const FRACTIONS = ['1/2', '1/3', '2/3', '1/4', '3/4', '1/8'];

async function fractionAt(page: Picture, { left, right, top, bottom }: Word) {
  const [width, height] = [right - left, bottom - top];
  const digit = async (x: number, y: number, digits: string) => {
    const part = {
      left: Math.max(0, Math.floor(left + x * width)),
      top: Math.max(0, Math.floor(top + y * height)),
      width: Math.ceil((x ? 0.56 : 0.42) * width),
      height: Math.ceil(0.62 * height),
      scale: 60 / (0.62 * height),
    };
    const rules = { tessedit_pageseg_mode: PSM.SINGLE_CHAR, tessedit_char_whitelist: digits };
    return (await read(page, part, rules)).lines[0]?.[0]?.text;
  };
  const below = await digit(0.5, 0.42, '2348');
  const above = below === '2' ? '1' : await digit(0, 0, '123');
  return FRACTIONS.find(fraction => fraction === `${above}/${below}`);
}

/** Recognises what "½" and "¼" are usually misread as: signs, or a single "Y". */
const isMisreadFraction = (text: string) => /^([%¥¢&*]\w?|[Yy][\dae]?)$/.test(text);

const MEASURE =
  /^(cups?|tsps?|tbsps?|teaspoons?|tablespoons?|oz|ounces?|[lI]bs?|pounds?|pints?|quarts?)\b/i;

/**
 * Reads the two digits of fractions such as "½" one by one, because the text recognition doesn't
 * know these characters.
 */
export async function withFractions(page: Picture, rows: Row[]): Promise<Row[]> {
  const readAgain = async (word: Word, next?: Word) => {
    // "1% cups" are 1½, but "1% milk" is milk.
    const whole = MEASURE.test(next?.text ?? '') && word.text.match(/^\d(?=[%¥]$)/)?.[0];
    if (!whole && !isMisreadFraction(word.text)) return word;
    const left = whole ? word.left + (word.right - word.left) * 0.4 : word.left;
    const fraction = await fractionAt(page, { ...word, left });
    return fraction ? { ...word, text: whole ? `${whole} ${fraction}` : fraction } : word;
  };
  const result: Row[] = [];
  for (const row of rows) {
    const words: Word[] = [];
    for (const [place, word] of row.words.entries()) {
      words.push(await readAgain(word, row.words[place + 1]));
    }
    result.push({ ...row, words });
  }
  return result;
}
