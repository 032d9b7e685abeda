import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { Household } from './household.ts';
import { allAnswered, categoryRow, goBack, labelled, openSettings, shown, tap } from './steps.ts';

const household = await Household.open();

const openBread = async (page: Page) => {
  await categoryRow(page, 'Bakery').click();
  await tap(page, 'Whole Wheat Bread');
};

type Change = {
  open?: (page: Page) => Promise<unknown>;
  make: (page: Page) => Promise<unknown>;
  /** What shows that the change was made. */
  sign: (page: Page) => Locator;
};

/** All changes that show at once, before the back end has answered. */
const CHANGES: Record<string, Change> = {
  'a purchase is frozen': {
    open: openBread,
    make: page => page.getByRole('switch', { name: 'Frozen' }).click(),
    sign: page => shown(page, 'FROZEN'),
  },
  'a product is saved': {
    open: page => tap(page, 'Product Details'),
    make: page => tap(page, 'Save'),
    sign: page => shown(page, 'Saved'),
  },
  'a product is on the list': {
    make: page => tap(page, 'ADD TO LIST'),
    sign: page => shown(page, 'REMOVE FROM LIST'),
  },
  'there is more of a purchase': {
    make: page => labelled(page, 'More').click(),
    sign: page => shown(page, '60%'),
  },
  'a diet is followed': {
    open: async page => {
      await openSettings(page, 'Preferences');
      await tap(page, 'Diets, Allergens & Dislikes');
    },
    make: page => tap(page, 'VEGAN'),
    sign: page => page.getByRole('checkbox', { name: 'VEGAN', checked: true }),
  },
  'a message is no longer wanted': {
    open: async page => {
      await goBack(page);
      await tap(page, 'Notifications');
    },
    make: page => page.getByRole('switch', { name: 'New Purchases, E-mails' }).click(),
    sign: page => page.getByRole('switch', { name: 'New Purchases, E-mails', checked: false }),
  },
};

test('changes stay on the screen when the answers arrive', async () => {
  const nora = await household.member('nora');
  for (const [what, { open, make, sign }] of Object.entries(CHANGES)) {
    await open?.(nora);
    await make(nora);
    await sign(nora).waitFor();
    await allAnswered(nora);
    assert.ok(await sign(nora).isVisible(), `${what}, and then not any more`);
  }
});
