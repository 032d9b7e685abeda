import assert from 'node:assert/strict';
import { test } from 'node:test';
import { fileURLToPath } from 'node:url';
import sharp, { type Sharp } from 'sharp';
import { textOf } from './letters/words.ts';
import { pageRows, receiptIn, receiptRows, recipeIn } from './photoReaders.ts';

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

/** Prints rows closely below each other, as a till does. */
const printed = (rows: string[], pitch = 1.1) => {
  const size = 40;
  const texts = rows.map(
    (row, place) =>
      `<text x="60" y="${120 + place * pitch * size}" xml:space="preserve">${row}</text>`,
  );
  const height = 240 + rows.length * pitch * size;
  return sharp(
    Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="900" height="${height}">
    <rect width="900" height="${height}" fill="#ddd"/>
    <g font-size="${size}" font-family="monospace">${texts.join('')}</g></svg>`),
  );
};

const textsOn = async (photo: Sharp) =>
  (await receiptRows(await photo.png().toBuffer())).map(textOf);

test('the dots of umlauts are read, which the text recognition leaves out', async () => {
  assert.deepEqual(await textsOn(printed(['MÖHREN GRÜN'])), ['MÖHREN GRÜN']);
});

test('the line above is not taken for dots where prices have a point', async () => {
  const rows = ['HHHHHHH 1.25', 'AVOCADO 1.25', 'HHHHHHH 4.10', 'AVOCADO 2.10'];
  assert.doesNotMatch((await textsOn(printed(rows, 0.78))).join(), /[ÄÖÜ]/);
});

const PRODUCTS = [
  'OAT COOKIES',
  'BARTLETT PEARS',
  'SMOKED HAM',
  'BROWN RICE',
  'BLACK TEA',
  'LEEKS',
  'GINGER ROOT',
  'MILD PICANTE',
  'KETCHUP',
  'FRESH HERBS',
  'TOMATO ROMA',
  'CHICKEN BROTH',
];

test('names keep their prices on a photo that was taken aslant', async () => {
  const rows = PRODUCTS.map((name, place) => `${name.padEnd(26)}${place + 1}.25`);
  const photo = printed(rows).rotate(7, { background: '#ddd' });
  const found = await textsOn(photo);
  assert.deepEqual(
    found,
    PRODUCTS.map((name, place) => `${name} ${place + 1}.25`),
  );
});

test('a long receipt is read although its lines are small and close to each other', async () => {
  const rows = Array.from({ length: 80 }, (_, place) => `OAT COOKIES ${place + 100}.25`);
  assert.deepEqual(await textsOn(printed(rows, 0.9)), rows);
});

test('columns of letters are no lines on a receipt that lies sideways', async () => {
  const rows = PRODUCTS.map(
    (name, place) => `${name.padEnd(22)}${place + 1}.${((place * 37) % 90) + 10}`,
  );
  const texts = rows.map(row => row.replace(/ {2,}/, ' '));
  assert.deepEqual(await textsOn(printed(rows, 0.95).rotate(90)), texts);
});

test('rows of asterisks don’t tell where the top is', async () => {
  const stars = '*'.repeat(32);
  const rows = ['OAT COOKIES', stars, stars, 'PEARS 2.25', stars, stars, stars, stars, 'HAM 4.10'];
  const texts = (await textsOn(printed(rows, 1.4).rotate(180))).filter(text =>
    /[A-Z]{3}/.test(text),
  );
  assert.deepEqual(texts, ['OAT COOKIES', 'PEARS 2.25', 'HAM 4.10']);
});

test('a page is read although it is bent and half of it lies in a shadow', async () => {
  const page = recipeIn([await pageRows(await bentInShadow('cookbook-page.jpg'))]);
  assert.equal(page?.title, 'Lemon Chicken with White Beans');
  assert.equal(page?.ingredients.length, 10);
  assert.equal(page?.steps.length, 5);
});

test('fractions are read, which the text recognition doesn’t know', async () => {
  const rows = ['½ cup sugar', '1 ½ cups flour', '¼ tsp salt', '¾ cup milk', '2 eggs', '12 figs'];
  const photo = await printed(rows, 1.6).png().toBuffer();
  assert.deepEqual((await pageRows(photo)).map(textOf), [
    '1/2 cup sugar',
    '1 1/2 cups flour',
    '1/4 tsp salt',
    '3/4 cup milk',
    '2 eggs',
    '12 figs',
  ]);
});

/** Sets the figures of a fraction at these places, with a stroke between them. */
const fractionForms: Record<string, (above: number, below: number) => string> = {
  'above each other': (above, below) => `<text x="62" y="103" font-size="21">${above}</text>
    <rect x="60" y="106" width="17" height="2"/>
    <text x="62" y="125" font-size="21">${below}</text>`,
  'far from each other': (above, below) => `<text x="55" y="105" font-size="19">${above}</text>
    <path d="M67 124L81 90" stroke="black" stroke-width="2.5"/>
    <text x="80" y="129" font-size="19">${below}</text>`,
};

for (const [form, fraction] of Object.entries(fractionForms)) {
  test(`a fraction is read whose figures stand ${form}`, async () => {
    const lines = [fraction(1, 2), fraction(1, 4), fraction(2, 3)].map(
      (figures, row) => `<g transform="translate(0 ${row * 64})">${figures}
        <text x="104" y="120" font-size="40">cup sugar</text></g>`,
    );
    const page = `<svg xmlns="http://www.w3.org/2000/svg" width="900" height="400">
      <rect width="900" height="400" fill="#ddd"/><g font-family="sans-serif">${lines.join('')}</g></svg>`;
    const photo = await sharp(Buffer.from(page)).png().toBuffer();
    assert.deepEqual((await pageRows(photo)).map(textOf), [
      '1/2 cup sugar',
      '1/4 cup sugar',
      '2/3 cup sugar',
    ]);
  });
}

test('a picture full of small print isn’t read', async () => {
  const line = 'milk 4.99 bananas 1.29 cheese '.repeat(6);
  const lines = Array.from(
    { length: 82 },
    (_, place) =>
      `<text x="5" y="${(place + 1) * 23}" font-size="18" font-family="monospace">${line}</text>`,
  );
  const page = `<svg xmlns="http://www.w3.org/2000/svg" width="1900" height="1900"><rect width="100%" height="100%" fill="white"/>${lines.join('')}</svg>`;
  const photo = await sharp(Buffer.from(page)).png().toBuffer();
  await assert.rejects(receiptRows(photo), /more text/);
});
