// Writes the recipes' pictures, all of them or those named:
//   npm run pictures -w backend -- pancakes pizza
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { chromium } from 'playwright-core';
import sharp from 'sharp';
import { findChromium } from '../../../journeys/browser.ts';
import { FILTERS, type Pictures, randomFrom, SIZE } from './canvas.ts';
import { LIGHTS } from './table.ts';

const folder = fileURLToPath(new URL('../../static/recipes/', import.meta.url));
const dishes = new URL('dishes/', import.meta.url);

// A list of cards loads many at once, a recipe shows one across the whole window.
const SIZES = [
  { path: `${folder}small/`, width: 480, mostBytes: 20_000 },
  { path: folder, width: 800, mostBytes: 40_000 },
];

async function allPictures() {
  const files = readdirSync(dishes).map(name => import(new URL(name, dishes).href));
  const modules: Record<string, Pictures>[] = await Promise.all(files);
  return Object.assign({}, ...modules.flatMap(module => Object.values(module))) as Pictures;
}

/** Places the ready drawings: <image href="emoji:1f95b" …/>. */
const withEmojis = (drawing: string) =>
  drawing.replace(/emoji:([\w-]+)/g, (_, codePoint) => {
    const file = import.meta.resolve(`@lobehub/fluent-emoji-3d/assets/${codePoint}.webp`);
    return `data:image/webp;base64,${readFileSync(fileURLToPath(file)).toString('base64')}`;
  });

const seedOf = (name: string) => [...name].reduce((sum, letter) => sum + letter.charCodeAt(0), 0);

async function save(screenshot: Buffer, name: string) {
  for (const { path, width, mostBytes } of SIZES) {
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

const pictures = await allPictures();
const wanted = process.argv.slice(2);
for (const { path } of SIZES) mkdirSync(path, { recursive: true });

// A browser applies the light to hundreds of pieces ten times as fast as the library that saves them.
const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage({ viewport: { width: SIZE, height: SIZE } });
for (const name of wanted.length ? wanted : Object.keys(pictures)) {
  const drawing = withEmojis(pictures[name](randomFrom(seedOf(name))));
  await page.setContent(
    `<body style="margin: 0"><svg width="${SIZE}" height="${SIZE}"><defs>${FILTERS}${LIGHTS}</defs>${drawing}</svg>`,
  );
  await save(await page.screenshot(), name);
  console.log(name);
}
await browser.close();
