// Writes the pictures of recipes and foods, all of them or those named:
//   npm run pictures -w backend -- pancakes pizza 'green onions'
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { chromium } from 'playwright-core';
import sharp from 'sharp';
import { findChromium } from '../../../journeys/browser.ts';
import { fileNameOf } from '../../products/foodPictures.ts';
import { at, FILTERS, type Pictures, randomFrom, SIZE } from './canvas.ts';
import { LIGHTS } from './table.ts';

const files = (folder: string) =>
  fileURLToPath(new URL(`../../static/${folder}/`, import.meta.url));

// A list of cards loads many at once, a recipe shows one across the whole window.
const DISH_SIZES = [
  { path: files('recipes/small'), width: 480, mostBytes: 20_000 },
  { path: files('recipes'), width: 800, mostBytes: 40_000 },
];
/** Pantry and list show them 70 pixels wide, on phones with three dots to a pixel. */
const FOOD_SIZES = [{ path: files('foods'), width: 208, mostBytes: 7_000 }];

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

async function save(screenshot: Buffer, name: string, sizes: typeof DISH_SIZES) {
  for (const { path, width, mostBytes } of sizes) {
    const picture = sharp(screenshot).resize(width);
    let quality = 84;
    let file = await picture.webp({ quality, effort: 6 }).toBuffer();
    while (file.length > mostBytes && quality > 50) {
      quality -= 6;
      file = await picture.webp({ quality, effort: 6 }).toBuffer();
    }
    writeFileSync(`${path}${name}.webp`, file);
  }
}

const dishes = await picturesIn('dishes');
const foods = await picturesIn('groceries');
const wanted = process.argv.slice(2);
for (const { path } of [...DISH_SIZES, ...FOOD_SIZES]) mkdirSync(path, { recursive: true });

// A browser applies the light to hundreds of pieces ten times as fast as the library that saves them.
const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage({ viewport: { width: SIZE, height: SIZE } });
for (const name of wanted.length ? wanted : Object.keys({ ...dishes, ...foods })) {
  const random = randomFrom(seedOf(name));
  const isFood = name in foods;
  const drawing = isFood ? at(SIZE / 2, SIZE / 2, foods[name](random)) : dishes[name](random);
  await page.setContent(
    `<body style="margin: 0"><svg width="${SIZE}" height="${SIZE}"><defs>${FILTERS}${LIGHTS}</defs>${withEmojis(drawing)}</svg>`,
  );
  const screenshot = await page.screenshot({ omitBackground: isFood });
  if (isFood) await save(screenshot, fileNameOf(name), FOOD_SIZES);
  else await save(screenshot, name, DISH_SIZES);
  console.log(name);
}
await browser.close();
