/*
 * Runs journeys in which Nora keeps using the application while its GraphQL requests fail. A test
 * opens what it needs, calls loseConnection, acts, often reloads the page, and calls the function
 * it got back to reconnect. The result is then read on her page, on Sam's, or through
 * household.ask, which still works while Nora is cut off. In some tests Sam changes the same
 * things meanwhile, and Nora has to be told. The household is shared and later tests build on
 * food, ticks and purchases left by earlier ones, so their order matters.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import {
  allAnswered,
  categoryRow,
  choosePicture,
  goBack,
  labelled,
  listRow,
  openMyRecipes,
  openRecipe,
  openShoppingList,
  openTab,
  purchaseRow,
  scrollTo,
  shown,
  tap,
  until,
  writeListItem,
} from './steps.ts';

const household = await Household.open();

/**
 * The page itself can still be loaded, as an installed application can be started. Returns the
 * function that brings the connection back.
 */
async function loseConnection(page: Page) {
  // What was asked for or sent earlier is answered first, so that only what follows is affected by
  // the loss.
  await allAnswered(page);
  // The route belongs to the browser context and therefore outlives the reloads in the tests. Only
  // addresses that end in /graphql are aborted.
  await page.context().route('**/graphql', request => request.abort());
  // unroute finds the handler by its pattern, so both calls have to use the same one.
  return () => page.context().unroute('**/graphql');
}

/**
 * Fits names such as "Chana Masala … 1 serving" and "… 6 servings". The filter leaves out copies
 * on screens that are hidden.
 */
const planned = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^${name} .*servings?`) }).filter({ visible: true });

test('what Nora plans without a connection can be changed at once, and Sam finds it once', async () => {
  const [nora, sam] = [await household.member('nora'), await household.member('sam')];
  // By the next test, the list that she has seen is surely stored.
  await openShoppingList(nora);
  // The plan is opened while there are still answers. After the reload below, it has to be shown
  // from what the page has kept.
  await openTab(nora, 'PLAN');
  await shown(nora, 'CURRENT').waitFor();
  await openRecipe(nora, 'Chana Masala');
  await tap(nora, 'Add To');
  await tap(nora, 'Meal Plan');
  await shown(nora, 'CURRENT PLAN').waitFor();
  // The sheet is already open, so the last tap is the only step of adding that happens without a
  // connection.
  const reconnect = await loseConnection(nora);
  await tap(nora, 'Add Recipe To Plan');

  await nora.reload();
  await openTab(nora, 'PLAN');
  await scrollTo(nora, planned(nora, 'Chana Masala'));
  await planned(nora, 'Chana Masala').getByLabel('Not sent yet').waitFor();
  // The item is scaled while it waits to be sent, so the change concerns something that isn't
  // stored yet.
  await planned(nora, 'Chana Masala').click();
  await labelled(nora, 'More').click();
  await shown(nora, 'SCALED 1.25X').waitFor();
  await reconnect();
  // The open sheet goes on with the item that is stored now.
  await nora.getByLabel('Not sent yet').first().waitFor({ state: 'detached' });
  // The second press comes after the sending and has to build on the first: 1.25 becomes 1.5, now
  // on the stored item.
  await labelled(nora, 'More').click();
  await shown(nora, 'SCALED 1.5X').waitFor();
  await nora.keyboard.press('Escape');
  await allAnswered(nora);

  await openTab(sam, 'PLAN');
  // At 1.5 times, 6 servings correspond to a recipe for 4. If the second press were lost, 1.25
  // times would give 5.
  await scrollTo(sam, sam.getByRole('button', { name: /^Chana Masala .* 6 servings/ }));
  // Exactly one on both pages: the item was not sent twice, and no unsent copy is left beside the
  // stored one.
  for (const page of [nora, sam]) assert.equal(await planned(page, 'Chana Masala').count(), 1);
});

test('what Nora saves, lists and empties without a connection survives a restart, and reaches Sam', async () => {
  const [nora, sam] = [await household.member('nora'), await household.member('sam')];
  await openTab(nora, 'PANTRY');
  await categoryRow(nora, 'Bakery').click();
  await tap(nora, 'Whole Wheat Bread');
  await tap(nora, 'Product Details');
  await shown(nora, 'Save').waitFor();
  const reconnect = await loseConnection(nora);
  await tap(nora, 'Save');
  await shown(nora, 'Saved').waitFor();
  // The bread is listed from its product page and the other two foods by multi-select, so both
  // ways are tried without a connection.
  await tap(nora, 'ADD TO LIST');
  await shown(nora, 'REMOVE FROM LIST').waitFor();
  await goBack(nora);
  await tap(nora, 'MULTI-SELECT');
  for (const food of ['French Baguette', 'All Butter Puff Pastry']) await tap(nora, food);
  await tap(nora, 'SHOPPING LIST');
  // The foods leave the pantry while the wish to put them on the list is still unsent. Both
  // changes have to arrive, although they concern the same foods.
  await tap(nora, 'Delete All Bakery Items');
  await tap(nora, 'Delete All');
  await categoryRow(nora, 'Dairy').waitFor();

  await nora.reload();
  await openTab(nora, 'SHOP');
  await scrollTo(nora, listRow(nora, 'French baguette'));
  // Ticks an item that was itself made without a connection and has just come through a reload.
  await listRow(nora, 'French baguette').click();
  await reconnect();

  await openShoppingList(sam);
  for (const food of ['Whole wheat bread', 'All butter puff pastry', 'French baguette']) {
    await scrollTo(sam, listRow(sam, food));
  }
  // The row can reach Sam before its tick does, so the tick is polled for separately.
  const isTicked = async () =>
    (await listRow(sam, 'French baguette').getAttribute('aria-checked')) === 'true';
  await until(isTicked, 'the baguette isn’t ticked');
  const { categories, saved } = await household.ask<{
    categories: { edges: { node: { name: string; totalCount: number } }[] };
    saved: { edges: { node: { productName: string } }[] };
  }>(
    'nora',
    `{ categories: householdPantryCategories { edges { node { name totalCount } } }
       saved: allProducts(userFavorites: true) { edges { node { productName } } } }`,
  );
  // The emptied category has to remain, with a count of 0. If it were missing, the expression
  // would be undefined and the assertion would fail.
  assert.equal(categories.edges.find(({ node }) => node.name === 'Bakery')?.node.totalCount, 0);
  assert.ok(saved.edges.some(({ node }) => node.productName === 'Whole Wheat Bread'));
});

test('a store’s settings and a recipe’s collection change without a connection, too', async () => {
  const nora = await household.member('nora');
  await openRecipe(nora, 'Chicken Tikka Masala');
  await tap(nora, 'Save');
  // The collections have to be on the screen before the connection goes, or there would be none to
  // choose.
  await nora.getByRole('button', { name: /^Baking/ }).waitFor();
  const reconnect = await loseConnection(nora);
  await nora.getByRole('button', { name: /^Baking/ }).click();
  await shown(nora, 'Saved').waitFor();
  await reconnect();
  await until(async () => {
    const { found } = await household.ask<{
      found: { edges: { node: { isUserFavorite: boolean } }[] };
    }>(
      'nora',
      '{ found: userRecipes(searchTerm: "Tikka Masala") { edges { node { isUserFavorite } } } }',
    );
    // Takes the first recipe found, so the search term has to stay specific enough for that to be
    // the right one.
    return found.edges[0].node.isUserFavorite;
  }, 'the recipe isn’t saved');

  await openTab(nora, 'PROFILE');
  await tap(nora, 'Stores');
  await nora
    .getByRole('button', { name: /Kroger/ })
    .filter({ visible: true })
    .first()
    .click();
  await labelled(nora, 'Connection settings').click();
  await shown(nora, 'Import settings').waitFor();
  const reconnectAgain = await loseConnection(nora);
  await tap(nora, 'Only food');
  await nora.getByRole('radio', { name: 'Only food', checked: true }).waitFor();
  // The page is reloaded while still cut off, so the setting can reach the store only from what
  // was kept beyond the reload.
  await nora.reload();
  await reconnectAgain();
  await until(async () => {
    const { usersStoreConnections: found } = await household.ask<{
      usersStoreConnections: { edges: { node: { downloadPreference: string } }[] };
    }>('nora', '{ usersStoreConnections { edges { node { downloadPreference } } } }');
    // Reads the first connection, in keeping with the first() that chose the store above.
    return found.edges[0].node.downloadPreference === 'FOOD';
  }, 'the setting isn’t stored');
});

test('what Nora writes about herself without a connection survives a restart, and is sent once there is one', async () => {
  const nora = await household.member('nora');
  await openTab(nora, 'PROFILE');
  await labelled(nora, 'Edit Profile').click();
  // The form has to be open with its field before the connection goes.
  await labelled(nora, 'BIO').waitFor();
  const reconnect = await loseConnection(nora);
  await labelled(nora, 'BIO').fill('I bake on Sundays.');
  await tap(nora, 'Done');
  await shown(nora, 'I bake on Sundays.').waitFor();

  await nora.reload();
  await openTab(nora, 'PROFILE');
  // There is still no connection, so the text comes from what the page has kept, not from an
  // answer.
  await shown(nora, 'I bake on Sundays.').waitFor();
  await reconnect();
  const isSaved = async () => {
    const { me } = await household.ask<{ me: { profileBio: string } }>(
      'nora',
      '{ me { profileBio } }',
    );
    return me.profileBio === 'I bake on Sundays.';
  };
  // Nora's page would show the text in any case. Asking the household proves that it was stored.
  await until(isSaved, 'the text has not arrived');
});

test('what Nora adds to her pantry without a connection stands there at once, and reaches Sam as she left it', async () => {
  const [nora, sam] = [await household.member('nora'), await household.member('sam')];
  // The amount is part of the button's name. The exact match keeps "Eggs, 2" from also finding an
  // amount such as 24.
  const eggs = (page: Page, amount: number) =>
    page.getByRole('button', { name: `Eggs, ${amount}`, exact: true }).filter({ visible: true });
  await openTab(nora, 'PANTRY');
  await labelled(nora, 'Add to pantry').click();
  await tap(nora, 'Common ingredients & search');
  await tap(nora, 'Dairy');
  await labelled(nora, 'Add Eggs').waitFor();
  const reconnect = await loseConnection(nora);
  await labelled(nora, 'Add Eggs').click();
  // One press adds the eggs and this one adds another, which makes the 2 that is looked for after
  // the reload and on Sam's page.
  await labelled(nora, 'More Eggs').click();

  await nora.reload();
  await openTab(nora, 'PANTRY');
  await eggs(nora, 2).first().click();
  // The eggs move from Dairy to Snacks before they have ever been sent. Sam must find them with
  // the later category as well as the amount of 2.
  await tap(nora, 'DAIRY');
  await tap(nora, 'Snacks');
  await tap(nora, 'Done');
  await nora.keyboard.press('Escape');
  await scrollTo(nora, categoryRow(nora, 'Snacks'));
  await categoryRow(nora, 'Snacks').click();
  await purchaseRow(nora, 'Eggs').getByLabel('Not sent yet').waitFor();
  await reconnect();
  // first() is looked up again while waiting, so this ends when no such mark is left, not when one
  // particular mark is gone.
  await nora.getByLabel('Not sent yet').first().waitFor({ state: 'detached' });

  await openTab(sam, 'PANTRY');
  const snacks = sam.getByRole('group', { name: 'Snacks' });
  await scrollTo(sam, snacks);
  await eggs(sam, 2).last().waitFor();
});

test('a collection that Nora makes without a connection takes recipes at once', async () => {
  const nora = await household.member('nora');
  await openRecipe(nora, 'Chana Masala');
  await tap(nora, 'Save');
  await shown(nora, '+ New Collection').waitFor();
  const reconnect = await loseConnection(nora);
  await tap(nora, '+ New Collection');
  await labelled(nora, 'COLLECTION NAME').fill('Cellar Dinners');
  await tap(nora, 'Save New Collection');
  // The sheet closes although nothing could be sent: making the collection doesn't wait for an
  // answer.
  await shown(nora, '+ New Collection').waitFor({ state: 'detached' });

  await nora.reload();
  await openMyRecipes(nora);
  // The recipe from which the collection was made is counted in it at once, before either the
  // collection or its content is stored.
  await nora.getByRole('button', { name: 'Cellar Dinners 1 RECIPE' }).click();
  await nora.getByRole('button', { name: 'Chana Masala', exact: true }).last().waitFor();
  await reconnect();
  await until(async () => {
    const { found } = await household.ask<{
      found: { edges: { node: { name: string; recipeCount: number } }[] };
    }>('nora', '{ found: householdRecipeCollections { edges { node { name recipeCount } } } }');
    // Name and count are checked on the same entry, so a collection that arrived empty would not
    // do.
    return found.edges.some(({ node }) => node.name === 'Cellar Dinners' && node.recipeCount === 1);
  }, 'the collection has not arrived');
  // The collection is still open on the screen and has to keep showing its recipe after it has
  // been stored.
  await nora.getByRole('button', { name: 'Chana Masala', exact: true }).last().waitFor();
});

test('what Nora has ticked in a shop without a connection is in her pantry at once, and moves once', async () => {
  const [nora, sam] = [await household.member('nora'), await household.member('sam')];
  // The last match is taken because a text can occur more than once in the open sheets. For a
  // regular expression, Playwright ignores "exact".
  const inSheet = (text: string | RegExp) =>
    nora.getByRole('dialog').getByText(text, { exact: true }).last();
  // Sam's list is opened early because he is going to change it while Nora is cut off.
  await openShoppingList(sam);
  await openTab(nora, 'PANTRY');
  await openShoppingList(nora);
  // Two items are ticked with a connection, and two more follow without one. That makes the four
  // that the texts below expect at least.
  for (const food of ['Blueberries', 'Coffee']) await listRow(nora, food).click();
  const reconnect = await loseConnection(nora);
  await listRow(nora, 'Buttermilk').click();
  await nora.getByRole('checkbox', { name: 'Buttermilk', checked: true }).first().waitFor();
  // The lanterns are written, ticked and moved to the pantry without the store having heard of
  // them.
  const field = await writeListItem(nora);
  await field.fill('Paper lanterns');
  await field.press('Enter');
  await goBack(nora);
  await listRow(nora, 'Paper lanterns').click();
  // The baguette may be ticked, too.
  await nora
    .getByText(/^Add [45] Items to Pantry$/)
    .filter({ visible: true })
    .last()
    .click();
  await inSheet('Continue without selecting a store').click();
  await inSheet('Import from shopping list').click();
  await inSheet(/^[45] items were added to your Pantry$/).waitFor();

  await nora.reload();
  await openTab(nora, 'PANTRY');
  // The comma that follows the name keeps longer names out. Upper and lower case are ignored.
  const inPantry = (name: string) =>
    nora.getByRole('button', { name: new RegExp(`^${name}, `, 'i') }).filter({ visible: true });
  for (const food of ['Buttermilk', 'Paper lanterns']) await inPantry(food).first().waitFor();
  // Sam finds out that there is no coffee at home.
  await listRow(sam, 'Coffee').click();
  // By now Sam has taken the tick from the coffee, while Nora's move of it still waits. On arrival
  // the coffee has to be refused and the other items accepted.
  await reconnect();

  for (const food of ['Blueberries', 'Buttermilk']) {
    await listRow(sam, food).waitFor({ state: 'detached' });
  }
  // The coffee must not vanish with the others: it stays on both lists, and Nora is told why.
  await listRow(sam, 'Coffee').waitFor();
  await shown(
    nora,
    'Somebody has since changed some items. They are still on your list.',
  ).waitFor();
  await openTab(nora, 'SHOP');
  await listRow(nora, 'Coffee').waitFor();
  // count() doesn't wait, so the coffee is awaited first to be sure that the list is drawn.
  assert.equal(await listRow(nora, 'Buttermilk').count(), 0);
  for (const food of ['buttermilk', 'paper lanterns']) {
    const { found } = await household.ask<{ found: { edges: object[] } }>(
      'nora',
      `{ found: householdPurchases(searchTerm: "${food}") { edges { node { id } } } }`,
    );
    // Exactly one purchase of each: zero would mean that the move was lost, two that it was
    // carried out twice. The food's name is the message if it fails.
    assert.equal(found.edges.length, 1, food);
  }
});

test('what Nora changes without a connection shows wherever it matters', async () => {
  const nora = await household.member('nora');
  const PANCAKES = 'Fluffy Buttermilk Pancakes with Blueberries';
  // Used as a switch, too: a click on this row opens the recipe's ingredients, and the next one
  // closes them.
  const listed = nora.getByRole('button', { name: new RegExp(`^${PANCAKES}, \\d`) });
  await openRecipe(nora, PANCAKES);
  // Eggs and maple syrup. The rest was bought above.
  await shown(nora, '2 IN YOUR SHOPPING CART').waitFor();
  await openTab(nora, 'SHOP');
  // The ingredients are opened once while there is a connection, so that they have been seen
  // before they are needed without one.
  await listed.click();
  await labelled(nora, 'Leave out Maple syrup').waitFor();
  await listed.click();
  const reconnect = await loseConnection(nora);

  await tap(nora, 'Maple syrup');
  await labelled(nora, 'ITEM NAME').fill('Dark maple syrup');
  await tap(nora, 'Save');
  await listRow(nora, 'Dark maple syrup').waitFor();
  // The new name has to show not only in the item's own row but also among the recipe's
  // ingredients.
  await listed.click();
  await labelled(nora, 'Leave out Dark maple syrup').click();
  await labelled(nora, 'Add Dark maple syrup').waitFor();
  await openTab(nora, 'COOK');
  // The cart held two of the ingredients. With the syrup left out, only the eggs remain, and
  // another screen has to know it without an answer from the store.
  await shown(nora, '1 IN YOUR SHOPPING CART').waitFor();

  await openTab(nora, 'PANTRY');
  const soon = nora.getByRole('group', { name: 'Expiring Soon' });
  // Looks inside the group "Expiring Soon" only, so the yogurt may still be found elsewhere in the
  // pantry.
  const yogurt = soon.getByRole('button', { name: /^Plain Greek Yogurt, / });
  await yogurt.click();
  await tap(nora, 'EDIT EXP. DATE');
  // One step of the year is enough to take the yogurt out of the group.
  await labelled(nora, 'Year').press('ArrowDown');
  await tap(nora, 'Confirm');
  await nora.keyboard.press('Escape');
  await yogurt.waitFor({ state: 'detached' });
  await reconnect();
  await nora.getByLabel('Not sent yet').first().waitFor({ state: 'detached' });
  // Asked once more after the sending, because fresh answers must not bring the yogurt back.
  await yogurt.waitFor({ state: 'detached' });
});

test('food that Nora puts into a new category without a connection is there for Sam, too', async () => {
  const [nora, sam] = [await household.member('nora'), await household.member('sam')];
  // Takes a page or a part of one, since a locator has getByRole, too. Sam's check uses this to
  // search within a single category.
  const rice = (place: Pick<Page, 'getByRole'>) =>
    place.getByRole('button', { name: /^Jasmine Rice, / }).filter({ visible: true });
  await openTab(nora, 'PANTRY');
  const reconnect = await loseConnection(nora);
  await labelled(nora, 'Pantry options').click();
  await tap(nora, 'Edit Pantry Categories');
  await tap(nora, '+ Add a category');
  await labelled(nora, 'CATEGORY NAME').fill('Cellar Shelf');
  await tap(nora, 'Save New Category');
  await nora.getByRole('button', { name: '1 Cellar Shelf' }).waitFor();
  await goBack(nora);
  await scrollTo(nora, rice(nora));
  // The rice is put into a category that isn't stored yet, so the second change depends on the
  // first when they are sent.
  await rice(nora).first().click();
  await tap(nora, 'PASTA, SAUCES & GRAIN');
  await tap(nora, 'Cellar Shelf');
  await tap(nora, 'Done');
  await nora.keyboard.press('Escape');

  await nora.reload();
  await openTab(nora, 'PANTRY');
  await categoryRow(nora, 'Cellar Shelf').click();
  await purchaseRow(nora, 'Jasmine Rice').getByLabel('Not sent yet').waitFor();
  await reconnect();
  await nora.getByLabel('Not sent yet').first().waitFor({ state: 'detached' });
  // The open screen goes on with the category that is stored now.
  await purchaseRow(nora, 'Jasmine Rice').waitFor();

  await openTab(sam, 'PANTRY');
  // Searching within the group matters: rice that had stayed in its old category would be visible
  // as well.
  await rice(sam.getByRole('group', { name: 'Cellar Shelf' })).waitFor();
});

test('Nora reads that Sam has renamed the category since, and that her name for it was not saved', async () => {
  const nora = await household.member('nora');
  // A category made for this test, so that renaming it from both sides disturbs no other.
  await household.ask('sam', 'mutation { addCategory(name: "Attic", position: 0) { success } }');
  await openTab(nora, 'PANTRY');
  await categoryRow(nora, 'Attic').click();
  await shown(nora, 'Attic').waitFor();
  const reconnect = await loseConnection(nora);
  await tap(nora, 'Attic');
  await labelled(nora, 'CATEGORY NAME').fill('Loft');
  await goBack(nora);
  await shown(nora, 'Loft').waitFor();
  const { found } = await household.ask<{
    found: { edges: { node: { id: string; name: string } }[] };
  }>('sam', '{ found: householdPantryCategories { edges { node { id name } } } }');
  // The store still knows the category by its old name, because Nora's new one has not been sent.
  const attic = found.edges.find(({ node }) => node.name === 'Attic')?.node.id;
  await household.ask(
    'sam',
    `mutation { editCategory(categoryId: ${attic}, name: "Under the Roof") { success } }`,
  );
  // Sam's name is stored before Nora's can arrive. Hers was given to a category called "Attic",
  // which no longer exists under that name, so it has to give way.
  await reconnect();
  await shown(nora, 'The category has been renamed since, so "Loft" was not saved').waitFor();
  // The open screen must drop "Loft" and take over the name that is stored.
  await shown(nora, 'Under the Roof').waitFor();
});

test('a note for a plan that Sam has ended since comes back to Nora, who wrote it', async () => {
  const nora = await household.member('nora');
  // The id is asked for in advance. Starting this plan is what ends the one for which the note is
  // meant.
  const { nextPlan } = await household.ask<{ nextPlan: { id: string } }>(
    'sam',
    '{ nextPlan { id } }',
  );
  await openTab(nora, 'PLAN');
  await labelled(nora, 'Add to plan').click();
  await tap(nora, 'Note');
  await nora.getByPlaceholder('Your note...').fill('Grandma brings the salad');
  await tap(nora, 'Save');
  await shown(nora, 'CURRENT PLAN').waitFor();
  // The note is written and the plan chosen beforehand, so just the adding happens without a
  // connection.
  const reconnect = await loseConnection(nora);
  await tap(nora, 'Add Note To Plan');
  await shown(nora, 'Grandma brings the salad').waitFor();
  await household.ask('sam', `mutation { startNextPlan(planId: ${nextPlan.id}) { success } }`);
  await reconnect();
  const question = nora.getByRole('alertdialog');
  await question.getByText('Grandma brings the salad').waitFor();
  // She was just closing something else.
  for (const _ of ['first', 'second', 'third']) await nora.keyboard.press('Escape');
  // The question is still there after three presses of Escape. It needs an answer, so that the
  // note can't be lost by accident.
  await question.getByText('Discard').click();
  // Only after "Discard" does the note leave the plan on Nora's page.
  await shown(nora, 'Grandma brings the salad').waitFor({ state: 'detached' });
});

test('a collection is renamed and a category hidden without a connection, and Sam finds them so', async () => {
  const [nora, sam] = [await household.member('nora'), await household.member('sam')];
  await openMyRecipes(nora);
  await shown(nora, 'Collections').waitFor();
  const reconnect = await loseConnection(nora);
  await labelled(nora, 'Edit collections').click();
  // On the editing screen a number stands before the name, while among the recipes it follows the
  // name. The patterns below differ accordingly.
  await nora.getByRole('button', { name: /^\d Baking$/ }).click();
  await labelled(nora, 'COLLECTION NAME').fill('From the Oven');
  await goBack(nora);
  await nora.getByRole('button', { name: /^\d From the Oven$/ }).waitFor();

  // The reload lies between the two changes: the new name has to survive it, and the category is
  // hidden on a page that was started without a connection.
  await nora.reload();
  await openMyRecipes(nora);
  await nora.getByRole('button', { name: /^From the Oven \d/ }).waitFor();
  await openTab(nora, 'PANTRY');
  await categoryRow(nora, 'Recently Added').waitFor();
  await labelled(nora, 'Pantry options').click();
  await tap(nora, 'Edit Pantry Categories');
  const recentlyAdded = nora.getByRole('button', { name: /^\d Recently Added$/ });
  await recentlyAdded.click();
  await labelled(nora, 'Show in pantry').click();
  await goBack(nora);
  await recentlyAdded.waitFor({ state: 'detached' });
  await goBack(nora);
  await categoryRow(nora, 'Recently Added').waitFor({ state: 'detached' });

  // The two changes were made on either side of a reload and are still unsent. Sam has to find
  // both.
  await reconnect();
  await openTab(sam, 'PANTRY');
  await categoryRow(sam, 'Recently Added').waitFor({ state: 'detached' });
  await openMyRecipes(sam);
  await sam.getByRole('button', { name: /^From the Oven \d/ }).waitFor();
});

test('a receipt that Nora photographs without a connection arrives, although she reloads the page', async () => {
  const nora = await household.member('nora');
  // Asks the household rather than the page, because the question is whether the receipt has
  // really arrived.
  const toReview = async () => {
    const answer = await household.ask<{ invoiceToReview: object | null }>(
      'nora',
      '{ invoiceToReview { id } }',
    );
    return !!answer.invoiceToReview;
  };
  await openTab(nora, 'PANTRY');
  await labelled(nora, 'Add to pantry').click();
  await tap(nora, 'Scan receipt');
  await choosePicture(nora, 'Choose a photo', 'samples/receipt.jpg');
  // The photo is chosen already, so what fails is its sending.
  const reconnect = await loseConnection(nora);
  await tap(nora, 'Finish');
  await nora.getByText(/^Your photos could not be sent yet/).waitFor();
  // Shows that no receipt was waiting for review beforehand. Without this, the last check could be
  // met by an older one.
  assert.equal(await toReview(), false);

  // A reload discards the page's memory, so the photo has to be kept somewhere that outlasts it.
  await nora.reload();
  await openTab(nora, 'PANTRY');
  await reconnect();
  await until(toReview, 'the receipt has arrived');
});
