import type { ServerResponse } from 'node:http';
import { fileURLToPath } from 'node:url';
import sharp from 'sharp';
import { DAY_MS } from '../core/dates/durations.ts';

// The receipt to try the scanner with is always of yesterday. Its food would be expired otherwise.

export const SAMPLE_RECEIPT = '/static/samples/receipt.jpg';

const pathOf = (path: string) => fileURLToPath(new URL(path, import.meta.url));

/** Where the date is printed, and an empty piece of the paper beside it. */
const DATE = { left: 584, top: 1794 };
const EMPTY = { left: 340, top: 1794, width: 235, height: 46 };

const GLYPHS = '0123456789/';
const GLYPH = { width: 23, height: 39 };
/** The photographed lines fall a little to the right. */
const STEP = { right: 22.6, down: 0.55 };

const dayBefore = (today: Date) =>
  new Date(today.getTime() - DAY_MS).toLocaleDateString('en-US', {
    year: 'numeric',
    month: '2-digit',
    day: '2-digit',
    timeZone: 'UTC',
  });

export async function receiptOf(today: Date) {
  const digits = pathOf('./digits.png');
  const photo = pathOf(`..${SAMPLE_RECEIPT}`);
  const printed = [...dayBefore(today)].map(async (glyph, place) => ({
    input: await sharp(digits)
      .extract({ ...GLYPH, left: Math.round(GLYPHS.indexOf(glyph) * 23.09), top: 0 })
      .toBuffer(),
    left: Math.round(DATE.left + 8 + place * STEP.right),
    top: Math.round(DATE.top + 5 + place * STEP.down),
  }));
  const paper = { input: await sharp(photo).extract(EMPTY).toBuffer(), ...DATE };
  return sharp(photo)
    .composite([paper, ...(await Promise.all(printed))])
    .jpeg({ quality: 85 })
    .toBuffer();
}

let receipt: { day: string; picture: Promise<Buffer> } | undefined;

/**
 * Anybody can ask for it, and printing a date takes a while, so that it is only done once a day.
 */
export function receiptOfToday() {
  const now = new Date();
  const day = dayBefore(now);
  if (receipt?.day !== day) {
    receipt = { day, picture: receiptOf(now) };
    // The next request tries again.
    receipt.picture.catch(() => {
      receipt = undefined;
    });
  }
  return receipt.picture;
}

export async function serveSampleReceipt(response: ServerResponse) {
  const picture = await receiptOfToday();
  response.writeHead(200, { 'content-type': 'image/jpeg', 'cache-control': 'no-cache' });
  response.end(picture);
}
