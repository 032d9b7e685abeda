const { mkdirSync, statSync } = require('node:fs');
const { join } = require('node:path');
const sharp = require('sharp');

const MOST_BYTES = 32 * 1024;
const CACHE = join(__dirname, '../node_modules/.cache/pictures');

/** Writes a picture as WebP, which loses nothing and takes a third less. */
async function asWebP({ hash }, file) {
  mkdirSync(CACHE, { recursive: true });
  const path = join(CACHE, `${hash}.webp`);
  await sharp(file).webp({ lossless: true, effort: 6 }).toFile(path);
  return path;
}

/**
 * The browser's build names one file for each picture, and takes the smallest. This gives it the
 * sharpest that costs little to load; its size on the screen stays the same.
 */
module.exports = async asset => {
  const sharpest = asset.files.findLast(file => statSync(file).size <= MOST_BYTES);
  const file = sharpest ?? asset.files[0];
  if (asset.type !== 'png') return { ...asset, files: [file], scales: [1] };
  return { ...asset, files: [await asWebP(asset, file)], scales: [1], type: 'webp' };
};
