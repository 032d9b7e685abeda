// Exports the drawings in assets/svg in the sizes that phones need, and the back end's pictures.
import { existsSync, globSync, mkdirSync, readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import sharp from 'sharp';

const mobile = join(import.meta.dirname, '..');
const drawings = join(mobile, 'assets/svg');
const staticPictures = join(mobile, '../backend/static/assets');
const emojis = join(
  dirname(createRequire(import.meta.url).resolve('@lobehub/fluent-emoji-3d/package.json')),
  'assets',
);

/** A drawing can contain the emoji of a food by its code point: <image href="emoji:1f95b" …/>. */
async function readDrawing(path) {
  let drawing = readFileSync(path, 'utf8');
  for (const [reference, code] of drawing.matchAll(/emoji:([\w-]+)/g)) {
    const picture = join(emojis, `${code}.webp`);
    if (!existsSync(picture)) throw new Error(`${path}: there is no picture ${code}`);
    const png = await sharp(picture).png().toBuffer();
    drawing = drawing.replace(reference, `data:image/png;base64,${png.toString('base64')}`);
  }
  return Buffer.from(drawing);
}

const render = (drawing, scale) => sharp(drawing, { density: 72 * scale });

async function save(picture, path) {
  mkdirSync(dirname(path), { recursive: true });
  await picture.toFile(path);
}

// "loading-01.svg", "loading-02.svg" and so on are the frames of one animation.
const isStep = name => /-\d+\.svg$/.test(name);

for (const name of globSync('**/*.svg', { cwd: drawings }).filter(name => !isStep(name))) {
  const drawing = await readDrawing(join(drawings, name));
  // "dairy.jpg.svg" becomes a JPEG, and every other drawing a PNG.
  const [, path, type = 'png'] = name.match(/^(.+?)(?:\.(jpg))?\.svg$/);
  const encode = scale =>
    type === 'jpg'
      ? render(drawing, scale).jpeg({ quality: 88 })
      : render(drawing, scale).png({ palette: true });

  if (path.startsWith('static/')) {
    await save(encode(2), join(staticPictures, `${path.slice('static/'.length)}.${type}`));
    continue;
  }
  for (const scale of [1, 2, 3]) {
    const suffix = scale === 1 ? '' : `@${scale}x`;
    await save(encode(scale), join(mobile, 'assets', `${path}${suffix}.${type}`));
  }
}

for (const [moving, delay] of [
  ['icons/loading', 70],
  ['icons/logo-running', 90],
]) {
  const steps = [];
  for (const name of globSync(`${moving}-*.svg`, { cwd: drawings }).sort()) {
    steps.push(
      await render(await readDrawing(join(drawings, name)), 3)
        .png()
        .toBuffer(),
    );
  }
  await save(
    sharp(steps, { join: { animated: true } }).gif({ delay: steps.map(() => delay), loop: 0 }),
    join(mobile, 'assets', `${moving}.gif`),
  );
}
