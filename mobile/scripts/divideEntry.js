const { createHash } = require('node:crypto');
const divide = require('./divide');

/**
 * Makes four files. With the one before them and the welcome screen's picture, that is as many as a
 * browser loads at once.
 */
const SIZES = { mostBytes: 150_000, sizeOf: ({ length }) => length };

/** Each module has a line of its own, and so has each call that runs one. */
const NEXT_MODULE = /\n(?=__[dr]\()/;

/** The file that the page loads. It needs the one that defines how modules are loaded. */
const isEntry = ({ type, metadata }) =>
  type === 'js' && !metadata.isAsync && metadata.requires.length > 0;

function fileOf({ filename, ...entry }, modules) {
  const source = modules.join('\n');
  const hash = createHash('md5').update(source).digest('hex');
  return { ...entry, filename: filename.replace(/[^-]+$/, `${hash}.js`), source };
}

/**
 * Returns the files of a build with several in place of the one that the page loads. The last of
 * them runs the application, when the modules of the others are there.
 */
module.exports = files => {
  const entry = files.find(isEntry);
  const { entryChunks, ...metadata } = entry.metadata;
  const parts = divide(entry.source.split(NEXT_MODULE), SIZES);
  const last = fileOf(entry, parts.pop());
  const others = parts.map(modules => fileOf({ ...entry, metadata }, modules));
  return files.flatMap(file => (file === entry ? [...others, last] : [file]));
};
