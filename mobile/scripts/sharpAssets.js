const { statSync } = require('node:fs');

const MOST_BYTES = 32 * 1024;

/**
 * The browser's build names one file for each picture, and takes the smallest. This gives it the
 * sharpest that costs little to load; its size on the screen stays the same.
 */
module.exports = asset => {
  const sharpest = asset.files.findLast(file => statSync(file).size <= MOST_BYTES);
  return { ...asset, files: [sharpest ?? asset.files[0]], scales: [1] };
};
