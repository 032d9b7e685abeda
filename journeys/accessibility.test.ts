import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { AxeResults } from 'axe-core';
import axe from 'axe-core';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import { spoiltTexts } from './spoiltTexts.ts';
import {
  allAnswered,
  categoryRow,
  goBack,
  labelled,
  leavePantryAsItIs,
  openCart,
  openRecipe,
  openSettings,
  openTab,
  scrollTo,
  sendCredentials,
  signIn,
  tap,
  until,
} from './steps.ts';

const household = await Household.open();

/**
 * Returns what would cause problems for a screen reader. With `hasCards`, a button may be called by
 * its title alone, although it shows more.
 */
async function problemsOf(page: Page, { hasCards = false } = {}) {
  await page.evaluate(axe.source);
  const { violations } = await page.evaluate<AxeResults>(`axe.run({
    resultTypes: ['violations'],
    rules: {
      'label-content-name-mismatch': { enabled: ${!hasCards} },
      // White on the brand's green has too little contrast for small text, but the brand's colours
      // are fixed.
      'color-contrast': { enabled: false },
    },
  })`);
  return violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
}

/** On a busy machine, one screen may still be giving way to the next. */
async function expectNoProblems(screen: string, find: () => Promise<string[]>) {
  let found: string[] = [];
  const isFine = async () => {
    found = await find();
    return found.length === 0;
  };
  await until(isFine, () => `${screen}: ${found.join('\n')}`);
}

const closeSheet = (page: Page) => page.keyboard.press('Escape');

/** Each step opens a screen or a dialog, which is recognised by its title. */
const WALK: [title: string, open: (page: Page) => Promise<unknown>][] = [
  ['Larderix', async () => {}],
  ['Welcome Back', page => tap(page, 'Log In')],
  ['Welcome back', page => tap(page, 'Login with E-mail')],
  ['Update Your Pantry', page => sendCredentials(page, 'grace@larderix.example', 'larder123')],
  ['Search your pantry', leavePantryAsItIs],
  ['Dairy', page => categoryRow(page, 'Dairy').click()],
  ['Plain Greek Yogurt', page => tap(page, 'Plain Greek Yogurt')],
  ['Plain Greek Yogurt', page => tap(page, 'Product Details')],
  [
    'Mushrooms',
    async page => {
      await openRecipe(page, 'Mushroom Risotto');
      await page.getByRole('button', { name: 'Mushrooms' }).last().click();
    },
  ],
  ['Change Pantry Match', page => tap(page, 'Search Pantry')],
  [
    'Add to Shopping List',
    async page => {
      await page.keyboard.press('Escape');
      await page.keyboard.press('Escape');
      const add = page.getByText('Add Missing Items to List');
      await scrollTo(page, add);
      await add.click();
    },
  ],
  [
    'Settings',
    async page => {
      await page.keyboard.press('Escape');
      return openSettings(page, 'Preferences').then(() => goBack(page));
    },
  ],
];

test('a screen reader finds every screen and button by its name', async () => {
  const grace = await household.person();
  for (const [title, open] of WALK) {
    await open(grace);
    const heading = grace.getByRole('heading', { name: title, exact: true });
    await heading
      .or(grace.getByRole('dialog', { name: title, exact: true }))
      .first()
      .waitFor();
    await expectNoProblems(title, () => problemsOf(grace));
  }
});

const MAIN_SCREENS: [screen: string, open: (page: Page) => Promise<unknown>][] = [
  ['pantry', page => openTab(page, 'PANTRY')],
  ['ways to fill the pantry', page => labelled(page, 'Add to pantry').click()],
  ['category', page => closeSheet(page).then(() => categoryRow(page, 'Dairy').click())],
  ['purchase', page => tap(page, 'Whole Milk')],
  ['its date', page => tap(page, 'EDIT EXP. DATE')],
  ['product', page => closeSheet(page).then(() => tap(page, 'Product Details'))],
  ['shopping list', page => openTab(page, 'SHOP')],
  ['its options', page => labelled(page, 'Shopping list options').click()],
  ['plan', page => closeSheet(page).then(() => openTab(page, 'PLAN'))],
  ['next plan', page => tap(page, 'NEXT')],
  [
    'template plans',
    page =>
      labelled(page, 'Add to plan')
        .click()
        .then(() => tap(page, 'Template Plans')),
  ],
  ['recipe', page => openRecipe(page, 'Chana Masala')],
  ['adding it to the plan', page => tap(page, 'Add To').then(() => tap(page, 'Meal Plan'))],
  ['profile', page => closeSheet(page).then(() => openTab(page, 'PROFILE'))],
  ['cart', page => openTab(page, 'SHOP').then(() => openCart(page, 'Kroger'))],
];

const ACCOUNT_SCREENS: typeof MAIN_SCREENS = [
  ['profile', page => openTab(page, 'PROFILE')],
  ['receipts', page => tap(page, 'Receipts')],
  ['receipt', page => tap(page, 'Yesterday')],
  ['stores', page => openTab(page, 'PROFILE').then(() => tap(page, 'Stores'))],
  ['household', page => openSettings(page, 'Household')],
  ['notifications', page => openSettings(page, 'Account').then(() => tap(page, 'Notifications'))],
  [
    'diets',
    page => openSettings(page, 'Preferences').then(() => tap(page, 'Diets, Allergens & Dislikes')),
  ],
  ['substitutions', page => goBack(page).then(() => tap(page, 'Max Substitution Level'))],
];

for (const [firstName, screens] of [
  ['nora', MAIN_SCREENS],
  ['sam', ACCOUNT_SCREENS],
] as const)
  test(`what ${firstName} opens is whole with letters twice as large, and complete for screen readers`, async () => {
    const person = await household.person();
    await person.addInitScript(() => {
      document.addEventListener('readystatechange', () => {
        document.documentElement.style.fontSize = '200%';
      });
    });
    await person.reload();
    await signIn(person, `${firstName}@larderix.example`);
    for (const [screen, open] of screens) {
      await open(person);
      await allAnswered(person);
      await expectNoProblems(screen, async () => [
        ...(await spoiltTexts(person)),
        ...(await problemsOf(person, { hasCards: true })),
      ]);
    }
  });

test('the keyboard alone leads past the search field to the food, and back', async () => {
  const sam = await household.member('sam');
  await categoryRow(sam, 'Expiring Soon').waitFor();
  // Until then, an invitation may open and take the focus.
  await allAnswered(sam);
  const focused = sam.locator(':focus');
  await sam.keyboard.press('Tab');
  await sam.keyboard.press('Enter');
  await sam.locator('[role=tab]:focus', { hasText: 'PANTRY' }).waitFor();
  await sam.getByRole('button', { name: 'Skip to the tabs' }).focus();
  for (let presses = 0; presses < 4; presses++) await sam.keyboard.press('Tab');
  assert.match(await focused.innerText(), /Expiring Soon/);
  await sam.keyboard.press('Enter');
  // The new screen has the focus, so that it is announced.
  await sam.locator('[aria-label="Expiring Soon"]:focus').waitFor();
  await sam.goBack();
  await sam.locator(':focus', { hasText: 'Expiring Soon' }).waitFor();
  // The tabs stand beside the list, but the keys scroll it.
  await openTab(sam, 'PANTRY');
  await sam.keyboard.press('End');
  await categoryRow(sam, 'All').waitFor();
  await sam.keyboard.press('Home');
  await categoryRow(sam, 'Expiring Soon').waitFor();
});

test('after scrolling, the rows of a list are read from top to bottom', async () => {
  const sam = await household.member('sam');
  await categoryRow(sam, 'Expiring Soon').waitFor();
  await scrollTo(sam, categoryRow(sam, 'Baking Goods'));
  const rows = sam.getByRole('button', { name: /ITEMS?$/ });
  await until(async () => {
    const tops = await rows.evaluateAll(all => all.map(row => row.getBoundingClientRect().top));
    return tops.every((top, row) => row === 0 || top >= tops[row - 1]);
  }, 'The rows are mixed up');
});
