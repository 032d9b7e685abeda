// Writes the pictures of recipes and foods, all of them or those named:
//   npm run pictures -w backend -- pancakes pizza 'green onions'
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { type Browser, chromium } from 'playwright-core';
import sharp, { type Sharp } from 'sharp';
import { fileNameOf } from '../backend/products/foodPictures.ts';
import { findChromium, installChromiumIfMissing } from '../journeys/browser.ts';
import { at, DISH_FILTERS, FOOD_FILTERS, type Pictures, randomFrom, SIZE } from './canvas.ts';
import { LIGHTS } from './table.ts';

const pathOf = (folder: string) =>
  fileURLToPath(new URL(`../backend/static/${folder}/`, import.meta.url));

// A list of cards loads many at once, a wide card shows one, and the recipe's own page fills the
// window with it.
const DISH_SIZES = [
  { path: pathOf('recipes/small'), width: 480, mostBytes: 20_000 },
  { path: pathOf('recipes'), width: 800, mostBytes: 40_000 },
  { path: pathOf('recipes/large'), width: 1280, mostBytes: 36_000 },
];
// Pantry and list show foods 70 pixels wide, on phones with three dots to a pixel. Their own page
// shows them 200 pixels wide.
const FOOD_SIZES = [
  { path: pathOf('foods'), width: 208, mostBytes: 7_000 },
  { path: pathOf('foods/large'), width: 416, mostBytes: 9_000 },
];

async function picturesIn(folder: string) {
  const names = readdirSync(new URL(folder, import.meta.url));
  const modules = await Promise.all(names.map(name => import(`./${folder}/${name}`)));
  const exported = modules.flatMap(module => Object.values<Pictures>(module));
  return Object.assign({}, ...exported.filter(value => typeof value === 'object')) as Pictures;
}

/** Places the ready drawings: <image href="emoji:1f95b" …/>. */
const withEmojis = (drawing: string) =>
  drawing.replace(/emoji:([\w-]+)/g, (_, codePoint) => {
    const file = import.meta.resolve(`@lobehub/fluent-emoji-3d/assets/${codePoint}.webp`);
    return `data:image/webp;base64,${readFileSync(fileURLToPath(file)).toString('base64')}`;
  });

const seedOf = (name: string) => [...name].reduce((sum, letter) => sum + letter.charCodeAt(0), 0);

type Size = { path: string; width: number; mostBytes: number };

async function save(picture: Sharp, name: string, { path, width, mostBytes }: Size) {
  const resized = await picture.resize(width).png({ compressionLevel: 1 }).toBuffer();
  const encode = (quality: number) => sharp(resized).webp({ quality, alphaQuality: 70 }).toBuffer();
  let quality = 84;
  let file = await encode(quality);
  while (file.length > mostBytes && quality > 40) {
    quality -= 8;
    file = await encode(quality);
  }
  writeFileSync(`${path}${name}.webp`, file);
}

const definitions = (filters: string) => `<defs>${filters}${LIGHTS}</defs>`;

async function renderDishes(browser: Browser, dishes: Pictures) {
  const page = await browser.newPage({
    viewport: { width: SIZE, height: SIZE },
    deviceScaleFactor: Math.max(...DISH_SIZES.map(({ width }) => width)) / SIZE,
  });
  for (const [name, draw] of Object.entries(dishes)) {
    const drawing = withEmojis(draw(randomFrom(seedOf(name))));
    await page.setContent(
      `<body style="margin: 0"><svg width="${SIZE}" height="${SIZE}">${definitions(DISH_FILTERS)}${drawing}</svg>`,
    );
    const screenshot = await page.screenshot();
    for (const size of DISH_SIZES) {
      await save(sharp(screenshot), name, size);
    }
    console.log(name);
  }
}

const FOODS_IN_A_ROW = 4;

/** Draws many foods at once, as on a sheet of stickers, and cuts them apart. */
async function renderFoods(browser: Browser, foods: Pictures) {
  const width = Math.max(...FOOD_SIZES.map(size => size.width));
  const side = width * FOODS_IN_A_ROW;
  const page = await browser.newPage({ viewport: { width: side, height: side } });
  const names = Object.keys(foods);
  for (let first = 0; first < names.length; first += FOODS_IN_A_ROW ** 2) {
    const sheet = names.slice(first, first + FOODS_IN_A_ROW ** 2).map((name, place) => ({
      name,
      left: (place % FOODS_IN_A_ROW) * width,
      top: Math.floor(place / FOODS_IN_A_ROW) * width,
    }));
    const drawings = sheet.map(({ name, left, top }) => {
      const drawing = at(SIZE / 2, SIZE / 2, withEmojis(foods[name](randomFrom(seedOf(name)))));
      return `<svg x="${left}" y="${top}" width="${width}" height="${width}" viewBox="0 0 ${SIZE} ${SIZE}">${drawing}</svg>`;
    });
    await page.setContent(
      `<body style="margin: 0"><svg width="${side}" height="${side}">${definitions(FOOD_FILTERS)}${drawings.join('')}</svg>`,
    );
    const screenshot = await page.screenshot({ omitBackground: true });
    const { data, info } = await sharp(screenshot).raw().toBuffer({ resolveWithObject: true });
    for (const { name, left, top } of sheet) {
      const picture = sharp(data, { raw: info }).extract({ left, top, width, height: width });
      await Promise.all(FOOD_SIZES.map(size => save(picture.clone(), fileNameOf(name), size)));
    }
    console.log(sheet.map(({ name }) => name).join(', '));
  }
}

const wanted = process.argv.slice(2);
const chosen = (pictures: Pictures): Pictures =>
  wanted.length
    ? Object.fromEntries(Object.entries(pictures).filter(([name]) => wanted.includes(name)))
    : pictures;

for (const { path } of [...DISH_SIZES, ...FOOD_SIZES]) mkdirSync(path, { recursive: true });
// A browser applies the light to hundreds of pieces ten times as fast as the library that saves
// them.
installChromiumIfMissing();
const browser = await chromium.launch({ executablePath: findChromium() });
await renderDishes(browser, chosen(await picturesIn('dishes')));
await renderFoods(browser, chosen(await picturesIn('groceries')));
await browser.close();
