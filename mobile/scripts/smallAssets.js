const { existsSync, mkdirSync, statSync } = require('node:fs');
const { join, relative } = require('node:path');
const sharp = require('sharp');

const MOST_BYTES = 32 * 1024;
/** A browser needs longer to decode so many pixels than to draw the picture's lines. */
const MOST_PIXELS = 200_000;
const ASSETS = join(__dirname, '../assets');
const CACHE = join(__dirname, '../node_modules/.cache/pictures');

/** Writes a picture as WebP, which loses nothing and takes a third less. */
async function asWebP({ hash }, file) {
  mkdirSync(CACHE, { recursive: true });
  const path = join(CACHE, `${hash}.webp`);
  await sharp(file).webp({ lossless: true, effort: 6 }).toFile(path);
  return path;
}

/** Returns the file from which `npm run drawings` has made a large picture. */
function drawingOf({ files: [file], width, height }) {
  const drawing = join(ASSETS, 'svg', relative(ASSETS, file)).replace(/png$/, 'svg');
  return width * height > MOST_PIXELS && existsSync(drawing) ? drawing : undefined;
}

/**
 * The browser's build names one file for each picture, and takes the smallest. This gives it the
 * sharpest that costs little to load; its size on the screen stays the same.
 */
module.exports = async asset => {
  const drawing = drawingOf(asset);
  if (drawing) return { ...asset, files: [drawing], scales: [1], type: 'svg' };
  const sharpest = asset.files.findLast(file => statSync(file).size <= MOST_BYTES);
  const file = sharpest ?? asset.files[0];
  if (asset.type !== 'png') return { ...asset, files: [file], scales: [1] };
  return { ...asset, files: [await asWebP(asset, file)], scales: [1], type: 'webp' };
};
