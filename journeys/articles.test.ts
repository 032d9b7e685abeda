import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Household } from './household.ts';
import { goBack, labelled, openTab, scrollTo, shown, tap } from './steps.ts';

const ARTICLE = 'How to Cook Chicken Thighs';

const household = await Household.open();

test('an article leads from its theme to a recipe that can be cooked, and back', async () => {
  const sam = await household.member('sam');
  await openTab(sam, 'COOK');
  await tap(sam, 'ARTICLES');
  // A theme opens inside the tab, which leads back to all themes.
  const lowest = labelled(sam, 'Equipment');
  await lowest.scrollIntoViewIfNeeded();
  const place = await lowest.boundingBox();
  await lowest.click();
  await labelled(sam, 'Skillet').waitFor();
  await tap(sam, 'ARTICLES');
  await lowest.waitFor();
  assert.deepEqual(await lowest.boundingBox(), place);
  await labelled(sam, 'Courses').click();
  await labelled(sam, 'Dinner').click();
  await labelled(sam, ARTICLE).click();
  await shown(sam, 'FEBRUARY 02, 2026').waitFor();

  const recipe = sam
    .getByText(/^View (Complete )?Recipe$/)
    .filter({ visible: true })
    .first();
  await scrollTo(sam, recipe);
  await recipe.click();
  await sam.getByRole('tab', { name: 'Directions' }).waitFor();
  await goBack(sam);
  assert.ok(await shown(sam, ARTICLE).isVisible());
});
