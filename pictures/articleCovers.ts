// Writes the covers of the articles, and the pictures of the themes under which one finds them:
//   node pictures/articleCovers.ts
import { existsSync, mkdirSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import sharp, { type OverlayOptions } from 'sharp';
import { articles } from '../backend/articles/articles.ts';
import { fileNameOf } from '../backend/products/foodPictures.ts';
import { readyPicture } from '../backend/products/readyPictures.ts';

const pathOf = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));

const GROUNDS = ['#F6D9C4', '#DCEBD2', '#F9E7B8', '#D6E6EC', '#F3D3D3', '#E7DDF0', '#E9E2D2'];

const WIDTH = 800;
const HEIGHT = 532;
const STEP = 190;

const turned = async (picture: string, size: number, degrees: number) =>
  sharp(picture)
    .resize(size)
    .rotate(degrees, { background: '#0000' })
    .png()
    .toBuffer({ resolveWithObject: true });

/** Rows of things that run beyond the edges, each a little turned, as on a printed cloth. */
async function cloth(pictures: string[], place: number) {
  const things: OverlayOptions[] = [];
  for (let row = 0; row * STEP * 0.86 < HEIGHT + STEP; row++) {
    for (let column = 0; column * STEP < WIDTH + STEP; column++) {
      const picture = pictures[(row + column) % pictures.length];
      const turn = ((row * 7 + column * 13 + place) % 5) * 14 - 28;
      const { data, info } = await turned(picture, 150, turn);
      const left = column * STEP - (row % 2 ? STEP / 2 : 0) - 40;
      things.push({
        input: data,
        left: Math.round(left - (info.width - 150) / 2) + STEP,
        top: Math.round(row * STEP * 0.86 - 50 - (info.height - 150) / 2) + STEP,
      });
    }
  }
  const ground = { channels: 3, background: GROUNDS[place % GROUNDS.length] } as const;
  const larger = await sharp({
    create: { width: WIDTH + 3 * STEP, height: HEIGHT + 3 * STEP, ...ground },
  })
    .composite(things)
    .png()
    .toBuffer();
  return sharp(larger).extract({ left: STEP, top: STEP, width: WIDTH, height: HEIGHT });
}

const emoji = (codePoint: string) =>
  fileURLToPath(import.meta.resolve(`@lobehub/fluent-emoji-3d/assets/${codePoint}.webp`));

/** Its own drawing, else the ready one that the pantry shows for it. */
function foodPicture(name: string) {
  const drawn = pathOf(`backend/static/foods/${fileNameOf(name)}.webp`);
  const ready = readyPicture(name)?.match(/([\w-]+)\.webp/)?.[1];
  return existsSync(drawn) || !ready ? drawn : emoji(ready);
}

mkdirSync(pathOf('backend/static/articles'), { recursive: true });
for (const [place, { urlSlug, cover }] of articles.entries()) {
  const pictures = cover.map(foodPicture).filter(existsSync);
  if (pictures.length < cover.length) console.warn(`${urlSlug}: not all foods have a picture`);
  const picture = await cloth(pictures, place);
  await picture
    .webp({ quality: 72, effort: 6 })
    .toFile(pathOf(`backend/static/articles/${urlSlug}.webp`));
}

// The name of the theme stands over the lower part.
const THEMES = {
  'top-rated': ['1f3c6', '#4F9BE8'],
  diets: ['1f951', '#F9CB45'],
  cuisines: ['1f35c', '#54BFB2'],
  courses: ['1f370', '#8C7AE6'],
  easy: ['1f44c', '#F0739A'],
  dishes: ['1f35d', '#7CC65A'],
  equipment: ['1f373', '#FF9D5C'],
};
const SIDE = 512;
const themes = pathOf('mobile/assets/images/recipes/browse');
mkdirSync(themes, { recursive: true });
for (const [name, [codePoint, ground]] of Object.entries(THEMES)) {
  const light = `<svg width="${SIDE}" height="${SIDE}">
    <radialGradient id="light" cx="0.35" cy="0.25" r="0.9"><stop offset="0" stop-color="#fff" stop-opacity="0.55"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>
    <rect width="${SIDE}" height="${SIDE}" fill="${ground}"/><rect width="${SIDE}" height="${SIDE}" fill="url(#light)"/></svg>`;
  const motif = await sharp(emoji(codePoint)).resize(360).toBuffer();
  await sharp(Buffer.from(light))
    .composite([{ input: motif, left: (SIDE - 360) / 2, top: 34 }])
    .jpeg({ quality: 84 })
    .toFile(`${themes}/${name}.jpeg`);
}
