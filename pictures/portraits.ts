// Writes the portraits of the people whom a demonstration begins with:
//   node pictures/portraits.ts
import { mkdirSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import sharp from 'sharp';
import { shade } from './canvas.ts';

/** By the names of the files: a ready face, its skin, the clothes and the ground. */
const PORTRAITS = {
  nora: ['1f469-1f3fb', '#F3C3AE', '#E8734A', '#CFE6F5'],
  sam: ['1f468-1f3fd', '#D39A72', '#3F7FC9', '#FCE3A8'],
  grace: ['1f475-1f3ff', '#5A3A32', '#8C5FBF', '#FBD5C4'],
  hazel: ['1f469-1f3fe', '#8E5F4C', '#3E9C6B', '#F9DCEB'],
  tomas: ['1f468-1f3fd', '#D39A72', '#C94A4A', '#D5EDD2'],
  maya: ['1f469-1f3fc', '#9A6E5B', '#F2B33D', '#D7E0F7'],
  priya: ['1f469-1f3fe', '#8E5F4C', '#D9467E', '#FBE7B5'],
  walter: ['1f474-1f3fb', '#F3C3AE', '#54708C', '#E4E9D2'],
  aiko: ['1f469-1f3fb', '#F3C3AE', '#4BA3A0', '#FBDAD2'],
  denise: ['1f469-1f3ff', '#5A3A32', '#F08A3C', '#D3EBEF'],
  luca: ['1f468-1f3fb', '#F3C3AE', '#46505E', '#FADFB8'],
  hannah: ['1f9d1-1f3fc', '#9A6E5B', '#7AA640', '#E6DBF5'],
  kofi: ['1f468-1f3ff', '#5A3A32', '#E5B52E', '#CFE3DB'],
};

/**
 * Resolved from the place of this module, not from the working directory, so the script can be
 * started from anywhere.
 */
const pathOf = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));
const folder = pathOf('backend/static/portraits');
// Has to come before the loop, since sharp does not create missing folders. With `recursive`, a
// folder that already exists is no error.
mkdirSync(folder, { recursive: true });

// Each key becomes a file name, and a second run overwrites the portraits. They are made one after
// another, so a failure ends the run but leaves the earlier ones written.
for (const [name, [codePoint, skin, clothes, ground]] of Object.entries(PORTRAITS)) {
  const file = fileURLToPath(
    import.meta.resolve(`@lobehub/fluent-emoji-3d/assets/${codePoint}.webp`),
  );
  // Converted to PNG to match the type in the data address below. The face is drawn last and
  // reaches down to 24 + 164 = 188, so it hides the top of the neck, which starts at 160.
  const face = await sharp(readFileSync(file)).png().toBuffer();
  // The ready faces end at the chin, so that they need a neck and shoulders.
  const drawing = `<svg width="256" height="256" viewBox="0 0 256 256">
    <defs><linearGradient id="cloth" x2="0.3" y2="1"><stop stop-color="${shade(clothes, 0.25)}"/><stop offset="1" stop-color="${shade(clothes, -0.2)}"/></linearGradient>
    <linearGradient id="neck" x2="0" y2="1"><stop stop-color="${shade(skin, -0.3)}"/><stop offset="1" stop-color="${skin}"/></linearGradient></defs>
    <rect width="256" height="256" fill="${ground}"/>
    <path d="M14 270C14 204 58 188 96 182H160C198 188 242 204 242 270Z" fill="url(#cloth)"/>
    <path d="M102 160H154V184Q150 210 128 210T102 184Z" fill="url(#neck)"/>
    <image href="data:image/png;base64,${face.toString('base64')}" x="46" y="24" width="164" height="164"/></svg>`;
  // The drawing goes in as a buffer because sharp would take a plain string for the path of a
  // file.
  await sharp(Buffer.from(drawing)).webp({ quality: 86 }).toFile(`${folder}/${name}.webp`);
}
