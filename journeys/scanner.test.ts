import assert from 'node:assert/strict';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, test } from 'node:test';
import type { Page } from 'playwright-core';
import sharp from 'sharp';
import { barcodeDrawing } from '../backend/standIns/barcodePage.ts';
import { Household } from './household.ts';
import { goBack, labelled, leavePantryAsItIs, readStorage, shown, tap, until } from './steps.ts';

const GRAPES = '850000000155';
const NAVEL_ORANGES = '850000000070';
const UNKNOWN = '200000000011';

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

async function openScanner(page: Page) {
  await labelled(page, 'Add to pantry').click();
  await tap(page, 'Scan a product barcode');
}

test('three packages held before the camera: two are in the pantry, one wants a name', async () => {
  const sam = await household.member('sam');
  await openScanner(sam);
  await shown(sam, 'Red Seedless Grapes').waitFor();
  await shown(sam, 'Navel Oranges').waitFor();
  await shown(sam, 'ADD NEW PRODUCT').waitFor();
  await shown(sam, UNKNOWN).waitFor();
});

async function hasOranges() {
  const query = `{ purchaseByBarcodeUpc(barcodeUpc: "${NAVEL_ORANGES}") { id } }`;
  const held = await household.ask<{ purchaseByBarcodeUpc: object | null }>('grace', query);
  return held.purchaseByBarcodeUpc !== null;
}

test('what is scanned without a connection waits in the pantry, and is known later, even after closing the page', async () => {
  const grace = await household.member('grace');
  await leavePantryAsItIs(grace);
  assert.equal(await hasOranges(), false);
  await grace.route('**/graphql', request => request.abort());
  await openScanner(grace);
  await grace.getByText(/^No connection\./).waitFor();
  for (const code of [NAVEL_ORANGES, UNKNOWN]) await shown(grace, code).waitFor();
  await goBack(grace);
  const waiting = grace.getByRole('button', { name: `Barcode ${UNKNOWN}, 1` }).first();
  await waiting.getByLabel('Not sent yet').waitFor();
  const isKept = async () => (await readStorage(grace)).includes(UNKNOWN);
  await until(isKept, 'the scan is not stored');
  await grace.close();

  const later = await household.member('grace');
  await shown(later, `We don’t know the barcode ${UNKNOWN} yet`).waitFor();
  assert.ok(await hasOranges(), 'the oranges are lost');
  await tap(later, 'SHOW');
  await shown(later, 'ADD NEW PRODUCT').waitFor();
});
