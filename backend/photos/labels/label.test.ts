import assert from 'node:assert/strict';
import { test } from 'node:test';
import sharp from 'sharp';
import { labelOnPhoto } from '../photoReaders.ts';

const label = (rows: [size: number, text: string][]) => {
  const texts = rows.map(
    ([size, text], row) =>
      `<text x="400" y="${200 + row * 130}" font-size="${size}" text-anchor="middle" font-family="sans-serif">${text}</text>`,
  );
  return sharp(
    Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="800" height="900">
      <rect width="800" height="900" fill="#f4e7c5"/>${texts.join('')}</svg>`),
  )
    .jpeg()
    .toBuffer();
};

test('a photo that would need too much memory isn’t read', async () => {
  const huge = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="9000" height="9000"/>');
  await assert.rejects(labelOnPhoto(huge), /pixel limit/);
});

test('the largest words on a package are read as the product’s name', async () => {
  const photo = await label([
    [34, 'Meadow Lane Farms'],
    [96, 'ROLLED OATS'],
    [30, 'whole grain, no added sugar'],
    [32, 'NET WT 18 OZ (510 g)'],
    [70, 'Nutrition Facts'],
  ]);
  const read = await labelOnPhoto(photo);
  assert.deepEqual(read, { productName: 'Rolled Oats', weight: 18, unit: 'ounce' });
  assert.equal((await labelOnPhoto(await label([]))).productName, undefined);
});
