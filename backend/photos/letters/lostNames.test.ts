import assert from 'node:assert/strict';
import { test } from 'node:test';
import sharp from 'sharp';
import { textOfLetters } from './letters.ts';
import { withLostNames } from './lostNames.ts';
import { withLostPrices } from './lostPrices.ts';
import { paperOn } from './paper.ts';
import { levelRows } from './rows.ts';

const NAMES = ['LIMES', 'OAT COOKIES', 'BROWN RICE', 'BLACK TEA', 'KETCHUP', 'GINGER ROOT'];

test('names and prices are read that weren’t found beside each other', async () => {
  const texts = NAMES.map(
    (name, place) => `<text x="60" y="${120 + place * 50}">${name}</text>
      <text x="660" y="${120 + place * 50}">${place + 1}.25</text>`,
  );
  const receipt = `<svg xmlns="http://www.w3.org/2000/svg" width="900" height="500">
    <rect width="900" height="500" fill="#ddd"/>
    <g font-size="40" font-family="monospace">${texts.join('')}</g></svg>`;
  const { picture, lines } = await paperOn(
    await sharp(Buffer.from(receipt)).png().toBuffer(),
    true,
  );
  const { rows, level } = levelRows(lines, picture);
  const [[name, price], other, ...rest] = rows;
  const cut = { ...name, left: name.left + name.height, letters: name.letters.slice(1) };
  const whole = await withLostNames(picture, [[cut, price], other.slice(1), ...rest], level);
  assert.deepEqual(
    whole.map(row => textOfLetters(row[0].letters)),
    NAMES.map(text => text.replaceAll(' ', '')),
  );
  const nameOnly = rows.map((row, place) => (place === 2 ? row.slice(0, 1) : row));
  const priced = await withLostPrices(picture, nameOnly, level);
  assert.deepEqual(
    priced.map(row => row.map(line => textOfLetters(line.letters)).slice(1)),
    NAMES.map((_, place) => [`${place + 1}.25`]),
  );
});
