/*
 * Compares what is stored before and after an action, to show that undoing it, or repeating it in
 * part, leaves the rest alone. A table of deeds yields one test per entry: take a snapshot, act on
 * Nora's page, undo, and compare. Two further tests add a recipe in two parts and empty the
 * pantry. They all share one household and one page, and the emptying comes last because the deeds
 * need food in the pantry.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import {
  allAnswered,
  categoryRow,
  labelled,
  openRecipe,
  openShoppingList,
  openTab,
  purchaseRow,
  shown,
  tap,
  until,
} from './steps.ts';

const household = await Household.open();
const nora = await household.member('nora');

/**
 * A fragment without outer braces, so that it fits into the large snapshot and can also be asked
 * for alone, as the last test does when the pantry itself is meant to change.
 */
const PAID = `
  invoiceList(first: 100) { edges { node { id total tax itemCount productCount reviewed } } }
  invoiceSummary { data } spendByStore { data } spendByProductCategory { data }`;

/** Returns what is stored of the household's list, plan, pantry, receipts and spending. */
const everything = () =>
  household.ask<object>(
    'nora',
    `{
      shoppingList {
        shoppinglistitemSet { edges { node {
          id title quantity unit { name } onTheList completed category { name } } } }
        shoppinglistrecipeSet { edges { node { scaleFactor onTheListItemsCount recipe { id } } } }
      }
      plan { planitemSet { edges { node { id status quantity scheduledDays } } } }
      householdPurchases(first: 500) { edges { node {
        id availableQuantity frozen expirationDate pantrycategorySet { edges { node { id } } } } } }
      history: householdPurchases(historyFilter: true, first: 500) {
        edges { node { id availableQuantity consumedAt } } }
      ${PAID}
    }`,
  );

/**
 * Returns only when the category's screen offers "MULTI-SELECT", so that callers can go on to its
 * rows at once.
 */
async function openDairy(page: Page) {
  await openTab(page, 'PANTRY');
  await categoryRow(page, 'Dairy').click();
  await shown(page, 'MULTI-SELECT').waitFor();
}

/** The list has milk, but no cheese. */
async function selectMilkAndCheese(page: Page) {
  await openDairy(page);
  await tap(page, 'MULTI-SELECT');
  for (const name of ['Whole Milk', 'Sharp Cheddar']) {
    await page.getByLabel(`Select ${name}`).click();
  }
}

/**
 * The keys complete the titles of the tests. A deed finds its own way from wherever the page
 * stands, and stops while the offer to undo it is still showing. A new deed should change
 * something that everything() reads; otherwise the comparison would pass without proving anything.
 */
const DEEDS: Record<string, (page: Page) => Promise<unknown>> = {
  'an item of the list is renamed': async page => {
    await openShoppingList(page);
    await tap(page, 'Maple syrup');
    await page.getByLabel('ITEM NAME').fill('Dark maple syrup');
    await tap(page, 'Save');
  },
  'an item of the list is deleted': async page => {
    await openShoppingList(page);
    await tap(page, 'Maple syrup');
    await tap(page, 'Delete');
  },
  'a recipe leaves the list': async page => {
    await openShoppingList(page);
    await page.getByRole('button', { name: /^Fluffy Buttermilk Pancakes.*, \d/ }).click();
    await tap(page, 'Remove Recipe From Shopping List');
  },
  'milk and cheese are put on the list, which has milk': async page => {
    await selectMilkAndCheese(page);
    // The two foods are affected differently: cheese gets a new row, while milk meets one that
    // exists. Undoing has to remove the first and leave the second with its old amount.
    await tap(page, 'SHOPPING LIST');
  },
  'the milk is drunk': async page => {
    await openDairy(page);
    await purchaseRow(page, 'Whole Milk').getByText('REMOVE').click();
  },
  'milk and cheese are used up': async page => {
    await selectMilkAndCheese(page);
    await tap(page, 'REMOVE');
  },
  'what was used up is bought again': async page => {
    await openTab(page, 'PANTRY');
    await labelled(page, 'Pantry options').click();
    await tap(page, 'Pantry History');
    // Any entry of the history will do, so the first is taken.
    await page
      .getByLabel(/^Select /)
      .first()
      .click();
    await tap(page, 'ADD TO PANTRY');
  },
};

for (const [deed, act] of Object.entries(DEEDS)) {
  test(`after "Undo", everything is as if nothing had happened: ${deed}`, async () => {
    const before = await everything();
    await act(nora);
    // A locator is looked up anew at each use, so this one serves both for the click and for
    // seeing the offer disappear. The filter passes over hidden copies of the words.
    const undo = nora.getByText(/^(UNDO|CANCEL)$/).filter({ visible: true });
    await undo.click();
    await undo.waitFor({ state: 'detached' });
    await allAnswered(nora);
    // What still waited would be sent now.
    await nora.reload();
    await openShoppingList(nora);
    // The reload sets off requests of its own. They have to be answered before the snapshot, or a
    // deed that is sent late would slip past the comparison.
    await allAnswered(nora);
    // The ids and the order of the entries are compared, too. An undo that deleted an item and
    // created a similar one under a new id would fail here.
    assert.deepEqual(await everything(), before);
  });
}

test('a recipe that is added in two parts keeps amounts and ticks, and its servings', async () => {
  const title = 'Chicken Tikka Masala';
  // Asks as Sam, so the result doesn't depend on what Nora's page shows. Cream is kept apart
  // because it is the ingredient added second: the other items and the recipe's entry, with its
  // scaleFactor, can then be compared as they are.
  const listed = async () => {
    type Item = {
      id: string;
      title: string;
      onTheList: boolean;
      recipeIngredient: { recipe: { title: string } } | null;
    };
    type List = {
      shoppinglistitemSet: { edges: { node: Item }[] };
      shoppinglistrecipeSet: { edges: { node: { recipe: { title: string } } }[] };
    };
    const { shoppingList } = await household.ask<{ shoppingList: List }>(
      'sam',
      `{ shoppingList {
        shoppinglistitemSet { edges { node {
          id title quantity completed onTheList recipeIngredient { recipe { title } } } } }
        shoppinglistrecipeSet { edges { node { scaleFactor recipe { title } } } }
      } }`,
    );
    const items = shoppingList.shoppinglistitemSet.edges
      .map(({ node }) => node)
      .filter(item => item.onTheList && item.recipeIngredient?.recipe.title === title);
    const isCream = (item: Item) => /cream/i.test(item.title);
    return {
      items: items.filter(item => !isCream(item)),
      hasCream: items.some(isCream),
      recipe: shoppingList.shoppinglistrecipeSet.edges.find(
        ({ node }) => node.recipe.title === title,
      ),
    };
  };
  // The callback runs while the ingredients are open for choosing, before the button is pressed
  // that adds them. The number on that button depends on the choice, so the pattern accepts any.
  const add = async (choose: () => Promise<unknown>) => {
    await openRecipe(nora, title);
    await tap(nora, 'Add To');
    await tap(nora, 'Shopping List');
    await choose();
    await nora.getByText(/^Add \d+ ingredients? to my Shopping List$/).click();
    await nora.getByText(`${title} was added to your shopping list`).waitFor();
    await allAnswered(nora);
    // Closes the sheet that offers to add the other ingredients to the pantry.
    await nora.reload();
  };

  // The first part is scaled, and contains everything but the cream: "CHECK ALL" ticks it along
  // with the rest, and the tap takes it out again.
  await add(async () => {
    await labelled(nora, 'More').click();
    await shown(nora, 'SCALED 1.25X').waitFor();
    await nora.getByText('CHECK ALL').first().click();
    await tap(nora, 'Cream');
  });
  // One item gets another amount and a different one gets a tick, so that both kinds of change are
  // at stake when the recipe is added again.
  const [first, second] = (await listed()).items;
  await household.ask(
    'sam',
    `mutation { updateShoppingListItems(itemIds: [${first.id}], quantity: 12) { success } }`,
  );
  await household.ask(
    'sam',
    `mutation { checkUncheckShoppingListItems(itemIds: [${second.id}], checked: true, updateAll: false) { success } }`,
  );
  const before = await listed();
  assert.equal(before.hasCream, false);
  // This time nothing is scaled, and yet the scaleFactor stored by the first part has to remain.
  await add(() => tap(nora, 'Cream'));
  // The cream is the only difference allowed.
  assert.deepEqual(await listed(), { ...before, hasCream: true });
});

test('emptying the pantry leaves every receipt, its total and the spending as they were', async () => {
  const paid = () => household.ask<object>('nora', `{ ${PAID} }`);
  const before = await paid();
  await openTab(nora, 'PANTRY');
  await labelled(nora, 'Pantry options').click();
  await tap(nora, 'Delete All Items in Pantry');
  await tap(nora, 'Delete All');
  type Pantry = { householdPurchases: { totalCount: number } };
  const isEmpty = async () => {
    const { householdPurchases } = await household.ask<Pantry>(
      'nora',
      '{ householdPurchases { totalCount } }',
    );
    return householdPurchases.totalCount === 0;
  };
  // The tap returns before the deletion is surely stored. Comparing the receipts without this wait
  // could pass simply because nothing had been deleted yet.
  await until(isEmpty, 'the pantry isn’t empty');
  assert.deepEqual(await paid(), before);
});
