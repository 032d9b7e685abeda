import assert from 'node:assert/strict';
import { test } from 'node:test';
import { fileURLToPath } from 'node:url';
import sharp from 'sharp';
import { pageRows, receiptIn, receiptRows, recipeIn } from './photoReaders.ts';
import { textOf } from './words.ts';

const sample = (name: string) =>
  fileURLToPath(new URL(`../static/samples/${name}`, import.meta.url));

/** Bends the paper on a photo, and lays a shadow with a sharp edge over half of it. */
async function bentInShadow(name: string) {
  const { data, info } = await sharp(sample(name))
    .greyscale()
    .raw()
    .toBuffer({ resolveWithObject: true });
  const { width, height } = info;
  const result = Buffer.from(data);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const from = Math.round(y + 40 * Math.sin((2.5 * x) / width));
      const light = x + y / 3 > width * 0.6 ? 0.5 : 1;
      result[y * width + x] = data[Math.min(from, height - 1) * width + x] * light;
    }
  }
  return sharp(result, { raw: { width, height, channels: 1 } })
    .png()
    .toBuffer();
}

test('a receipt is read although it is bent and half of it lies in a shadow', async () => {
  const { total, lines = [] } =
    receiptIn([await receiptRows(await bentInShadow('receipt.jpg'))]) ?? {};
  assert.equal(lines.length, 9);
  const sum = lines.reduce((all, { price, discount = 0 }) => all + price - discount, 0);
  assert.deepEqual([sum.toFixed(2), total], ['31.31', 31.31]);
});

test('the dots of umlauts are read, which the text recognition leaves out', async () => {
  const text = 'MÖHREN GRÜN';
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="900" height="300">
    <rect width="900" height="300" fill="#ddd"/>
    <text x="60" y="170" font-size="60" font-family="monospace">${text}</text></svg>`;
  const rows = await receiptRows(await sharp(Buffer.from(svg)).png().toBuffer());
  assert.deepEqual(rows.map(textOf), [text]);
});

test('a page is read although it is bent and half of it lies in a shadow', async () => {
  const page = recipeIn([await pageRows(await bentInShadow('cookbook-page.jpg'))]);
  assert.equal(page?.title, 'Lemon Chicken with White Beans');
  assert.equal(page?.ingredients.length, 10);
  assert.equal(page?.steps.length, 5);
});
