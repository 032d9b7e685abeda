import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import { addPhoto, answerTo, drag, goBack, labelled, scrollTo, shown, tap } from './steps.ts';

const household = await Household.open();

async function addToPantry(page: Page, way: string) {
  await labelled(page, 'Add to pantry').click();
  await tap(page, way);
}

/** Drags the second photo to the place of the first. */
async function makeSecondPhotoTheCover(page: Page) {
  const place = async (caption: string) => {
    const box = await shown(page, caption).boundingBox();
    assert.ok(box);
    return { x: box.x, y: box.y - 80 };
  };
  const [first, second] = [await place('Cover'), await place('1')];
  await drag(page, second, first);
}

test('Nora tells what food is in her grandmother’s jar, and it leaves the unmatched ones', async () => {
  const nora = await household.member('nora');
  await nora.getByText('Recently Added').waitFor();
  const category = nora.getByText('Missing Ingredient Match').filter({ visible: true });
  await scrollTo(nora, category);
  await category.click();
  await tap(nora, 'Select ingredient match');
  await tap(nora, 'CATEGORY');
  await tap(nora, 'Produce');
  await tap(nora, 'SUBCATEGORY');
  await tap(nora, 'Vegetables');
  await tap(nora, 'INGREDIENT MATCH');
  await tap(nora, 'Carrots');
  await labelled(nora, 'Next').click();
  await nora.getByText('IN YOUR PANTRY').waitFor();
  await goBack(nora);
  await nora.getByText(/There aren't any items/).waitFor();
});

/**
 * Both taps come before the page has answered, so the second one hits whatever replaces the button.
 */
const doubleTapNext = (page: Page) => labelled(page, 'Next').dblclick();

test('Nora adds a drink that the catalog lacks, with the better photo in front, and taps twice where once is enough', async () => {
  const nora = await household.member('nora');
  await addToPantry(nora, 'Manually create new product');
  await labelled(nora, 'PRODUCT NAME').fill('Spruce Elixir');
  await labelled(nora, 'WEIGHT').fill('1');
  await tap(nora, 'UNITS');
  await tap(nora, 'liter');
  await doubleTapNext(nora);

  await addPhoto(nora, /UPLOAD A PHOTO/, 'assets/dairy.jpg');
  await addPhoto(nora, /Add a photo/, 'assets/profile.png');
  await makeSecondPhotoTheCover(nora);
  await doubleTapNext(nora);
  await nora.getByText(/OF THE NUTRITION LABEL/).waitFor();
  await doubleTapNext(nora);

  await nora.getByText('IN YOUR PANTRY').waitFor();
  const cover = nora.getByLabel('Enlarge picture').first().locator('img');
  const shape = await cover.evaluate((picture: HTMLImageElement) =>
    picture.decode().then(() => picture.naturalWidth / picture.naturalHeight),
  );
  assert.equal(shape, 1, 'the square photo is the cover');

  await nora.reload();
  await nora.getByLabel('Spruce Elixir').first().waitFor();
});

test('a quantity that is chosen before the product was added is saved', async () => {
  const sam = await household.member('sam');
  await addToPantry(sam, 'Common ingredients & search');
  await sam.getByPlaceholder('Search all products').fill('Milk');
  await sam.keyboard.press('Enter');
  await labelled(sam, 'Add Milk').click();
  // Until its row has buttons of its own, the first ones belong to another kind of milk.
  await sam.getByLabel('More').nth(1).waitFor();
  const saved = answerTo(sam, 'updatePurchaseMutation');
  await sam.getByLabel('More').first().click();
  await sam.getByLabel('More').first().click();
  await saved;
  await sam.reload();
  await sam.getByLabel('Milk, 3', { exact: true }).first().waitFor();
});

test('clearing a search leads back to the products that Sam can select', async () => {
  const sam = await household.member('sam');
  const field = sam.getByPlaceholder('Search all products').filter({ visible: true });
  await addToPantry(sam, 'Common ingredients & search');
  await tap(sam, 'Dairy');
  await sam.getByText('Select products to add to your pantry.').waitFor();

  await field.fill('jam');
  await sam.keyboard.press('Escape');
  await sam.getByText('Select products to add to your pantry.').waitFor();
  assert.equal(await field.inputValue(), '', 'what was typed but not searched for is gone');

  await field.fill('jam');
  await sam.keyboard.press('Enter');
  await tap(sam, 'Searching All Products');
  await labelled(sam, 'Clear search').click();
  await tap(sam, 'Jam');
  await tap(sam, 'Searching All Products');
  await goBack(sam);
  await sam.getByText('Recently Added').filter({ visible: true }).waitFor();
});

test('a form that opens from a sheet always reacts', async () => {
  const sam = await household.member('sam');
  for (let count = 0; count < 20; count++) {
    await addToPantry(sam, 'Manually create new product');
    await goBack(sam);
  }
  await labelled(sam, 'Add to pantry').waitFor();
});
