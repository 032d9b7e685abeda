import type { ServerResponse } from 'node:http';
import { all } from '../core/database/database.ts';
import { escaped } from './site.ts';

// A page of products with barcodes, for trying the scanner without real packages.

const LEFT =
  '0001101 0011001 0010011 0111101 0100011 0110001 0101111 0111011 0110111 0001011'.split(' ');
const mirrored = (bars: string) => [...bars].map(bar => (bar === '1' ? '0' : '1')).join('');

/** Returns the bars of an American code with twelve digits. A 1 is a black bar. */
const barsOf = (code: string) => {
  const digits = [...code].map(Number);
  const left = digits.slice(0, 6).map(digit => LEFT[digit]);
  const right = digits.slice(6).map(digit => mirrored(LEFT[digit]));
  return `101${left.join('')}01010${right.join('')}101`;
};

/** Draws the code as it is printed on packages, with the white border that scanners need. */
export function barcodeDrawing(code: string) {
  const bars = [...barsOf(code)].map((bar, place) =>
    bar === '1' ? `<rect x="${place + 10}" y="6" width="1" height="44"/>` : '',
  );
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 115 64" width="345" height="192" shape-rendering="crispEdges">
    <rect width="115" height="64" fill="white"/>${bars.join('')}
    <text x="57.5" y="60" font-size="8" font-family="monospace" text-anchor="middle">${code}</text></svg>`;
}

/** Shops print such codes on what they weigh themselves, so it isn't looked up elsewhere. */
const UNKNOWN = '200000000011';

export function serveBarcodes(response: ServerResponse) {
  const products = all<{ productName: string; upc: string }>`
    SELECT productName, upc FROM products
    WHERE length(upc) = 12 AND publishedById IS NULL ORDER BY id LIMIT 12`;
  const cards = [...products, { productName: 'Known to nobody yet', upc: UNKNOWN }].map(
    ({ productName, upc }) =>
      `<figure>${barcodeDrawing(upc)}<figcaption>${escaped(productName)}</figcaption></figure>`,
  );
  response.writeHead(200, { 'content-type': 'text/html; charset=utf-8' }).end(`<!doctype html>
<html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Barcodes to try the scanner with</title>
<h1>Barcodes to try the scanner with</h1>${cards.join('\n')}</html>`);
}
