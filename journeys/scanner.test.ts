import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, test } from 'node:test';
import sharp from 'sharp';
import { barcodeDrawing } from '../backend/standIns/barcodePage.ts';
import { Household } from './household.ts';
import { labelled, shown, tap } from './steps.ts';

const GRAPES = '850000000155';
const NAVEL_ORANGES = '850000000070';
const UNKNOWN = '036000291452';

const FRAMES_PER_CODE = 60;

/**
 * Makes a film in which packages with these barcodes are held in front of the camera one after the
 * other.
 */
async function filmOf(codes: string[]) {
  const folder = mkdtempSync(join(tmpdir(), 'larderix-film-'));
  after(() => rmSync(folder, { recursive: true, force: true }));
  const frames = await Promise.all(
    codes.map(async code => {
      const input = await sharp(Buffer.from(barcodeDrawing(code)), { density: 144 })
        .resize(460)
        .toBuffer();
      const table = { width: 640, height: 480, channels: 3, background: '#ddd' } as const;
      return sharp({ create: table }).composite([{ input }]).jpeg().toBuffer();
    }),
  );
  const film = join(folder, 'codes.mjpeg');
  writeFileSync(film, Buffer.concat(frames.flatMap(frame => Array(FRAMES_PER_CODE).fill(frame))));
  return film;
}

const household = await Household.open({
  camera: await filmOf([GRAPES, NAVEL_ORANGES, UNKNOWN]),
});

test('three packages held before the camera: two are in the pantry, one wants a name', async () => {
  const sam = await household.member('sam');
  await labelled(sam, 'Add to pantry').click();
  await tap(sam, 'Scan a product barcode');
  await shown(sam, 'Red Seedless Grapes').waitFor();
  await shown(sam, 'Navel Oranges').waitFor();
  await shown(sam, 'ADD NEW PRODUCT').waitFor();
  await shown(sam, UNKNOWN).waitFor();
});
