// Writes the pictures for recipes without a photo, a laid table:
//   node pictures/emptyPlate.ts
import { fileURLToPath } from 'node:url';
import { chromium } from 'playwright-core';
import sharp from 'sharp';
import { findChromium, installChromiumIfMissing } from '../journeys/browser.ts';
import { at, DISH_FILTERS, SIZE, solid } from './canvas.ts';
import { leaf } from './food/herbs.ts';
import { LIGHTS, painted, plate } from './table.ts';

const MIDDLE = SIZE / 2;

const silver = (outline: string) => solid('round', `<path d="${outline}" fill="#DDE2E8"/>`);
const TINES = [-36, -12, 12, 36].map(x => `M${x - 7}-270q7-9 14 0V-140h-14Z`).join('');
const fork = silver(`${TINES}M-43-160H43q6 76-30 100L20 262q-20 26-40 0L-13-60Q-49-84-43-160Z`);
const knife = silver('M-20-276Q40-232 36-70Q34-14 14-4L22 262q-20 26-40 0Z');

const setting = [
  plate(312, '#FBF6EE', '#9ED8BE'),
  at(0, 48, leaf(-140, 122) + leaf(-40, 122) + leaf(-90, 150)),
  at(-388, 0, fork),
  at(388, 0, knife),
].join('');

installChromiumIfMissing();
const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage({ viewport: { width: SIZE, height: SIZE } });

async function photograph(drawing: string) {
  const definitions = `<defs>${DISH_FILTERS}${LIGHTS}</defs>`;
  await page.setContent(
    `<body style="margin: 0"><svg width="${SIZE}" height="${SIZE}">${definitions}${drawing}</svg>`,
  );
  return page.screenshot({ omitBackground: true });
}

const pathOf = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));

// The recipe's own page draws the ground itself.
const WIDTH = 132;
const alone = await photograph(at(MIDDLE, MIDDLE, setting));
for (const [scale, suffix] of ['', '@2x', '@3x'].entries()) {
  await sharp(alone)
    .resize(WIDTH * (scale + 1))
    .png({ colours: 128 })
    .toFile(pathOf(`mobile/assets/images/recipes/no-recipe-image${suffix}.png`));
}

// Cards are higher than wide, and cut off the sides.
const table = await photograph(painted('#A9CBBB') + at(MIDDLE, MIDDLE, setting, 0.68));
await sharp(table)
  .resize(600)
  .webp({ quality: 84 })
  .toFile(pathOf('backend/static/assets/recipe_placeholder.webp'));

await browser.close();
