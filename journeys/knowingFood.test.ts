import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Household } from './household.ts';
import {
  allAnswered,
  importRecipeFrom,
  labelled,
  leavePantryAsItIs,
  openRecipe,
  openRecipeImport,
  openTab,
  scrollTo,
  shown,
  tap,
} from './steps.ts';

const household = await Household.open();
const PIE = 'Old-Fashioned Cherry Pie';

/** The names as the retailer prints them. One of them can't be recognised with certainty. */
const ORDER = ['AP FLOUR 5LB', 'UNSLTD BTTR', 'DARK SWT CHERRIES', 'CANE SUGAR', 'CORNSTARCH 16OZ'];
const UNSURE = 'Tostadas Caseras';

/** Imports an order, as a device does that has read it on the retailer's page. */
async function receiveOrder(firstName: string, names: string[]) {
  const { connect } = await household.ask<{ connect: { storeConnection: { id: string } } }>(
    firstName,
    `mutation { connect: createStoreConnectionMutation(
       storeId: 1, credentialsStatus: "Verified", deviceUuid: "phone") { storeConnection { id } } }`,
  );
  const { id } = connect.storeConnection;
  const items = names.map(name => ({ name, upc: null, quantity: 1, price: 2 }));
  const order = { orderId: '7', date: new Date().toISOString(), total: 12, items };
  const page = `<script id="__NEXT_DATA__" type="x">${JSON.stringify({ props: { pageProps: { order } } })}</script>`;
  await household.ask(
    firstName,
    `mutation {
       updateStoreConnection(connectionId: ${id}, downloadPreference: "ALL") { message }
       processWebViewInvoiceResponsesMutation(storeConnectionId: ${id}, requests: [{
         url: "https://shop.example/orders/7", statusCode: 200, rawTextResponse: ${JSON.stringify(page)} }]) { message } }`,
  );
}

test('groceries from an order count as ingredients of an imported recipe', async () => {
  const grace = await household.member('grace');
  await leavePantryAsItIs(grace);
  await openRecipeImport(grace);
  await importRecipeFrom(grace, `${household.address}/static/samples/cherry-pie.html`);
  await tap(grace, 'View Imported Recipes');
  await grace.getByRole('button', { name: PIE }).click();
  await tap(grace, 'OK');
  for (const part of ['Ingredient List', 'Directions Steps', 'COURSE']) {
    await shown(grace, part).waitFor();
    await labelled(grace, 'Next').click();
  }
  await tap(grace, 'Done');
  await scrollTo(grace, grace.getByText(/MISSING INGREDIENT/));

  await receiveOrder('grace', [...ORDER, 'LEMONS 2LB', 'LRG EGGS 12CT', 'SEA SALT', UNSURE]);
  await scrollTo(grace, grace.getByText('All ingredients are in your pantry'));
});

type Titles = { userRecipes: { edges: { node: { title: string } }[] } };

const titlesFor = async (firstName: string) => {
  const { userRecipes } = await household.ask<Titles>(
    firstName,
    '{ userRecipes(first: 500, searchTerm: "") { edges { node { title } } } }',
  );
  return userRecipes.edges.map(({ node }) => node.title);
};

test('after Nora has chosen an allergy, no list shows food with the allergen', async () => {
  const nora = await household.member('nora');
  await openTab(nora, 'COOK');
  await labelled(nora, 'Filter').click();
  await tap(nora, 'Diets, Allergens & Dislikes');
  await tap(nora, 'NO MILK');
  await nora.getByText(/^Show \d+ recipes$/).click();
  await labelled(nora, 'Remove NO MILK').waitFor();

  const harmless = new Set(await titlesFor('nora'));
  const harmful = (await titlesFor('sam')).filter(title => !harmless.has(title));
  assert.ok(harmful.includes('Margherita Pizza'));
  const meetsNone = async (what: string) => {
    for (let turns = 0; turns < 5; turns++) {
      const page = await nora.locator('body').innerText();
      assert.deepEqual(
        harmful.filter(title => page.includes(title)),
        [],
        what,
      );
      await nora.mouse.move(180, 400);
      await nora.mouse.wheel(0, 600);
      await allAnswered(nora);
    }
  };

  await nora.reload();
  await nora.getByLabel('Unsalted Butter').filter({ visible: true }).first().click();
  await tap(nora, 'Product Details');
  await nora.getByText('Local Prices').waitFor();
  await meetsNone('what to cook with butter');

  await openTab(nora, 'COOK');
  await nora.getByRole('button', { name: 'What a recipe card can do' }).first().waitFor();
  await meetsNone('all recipes');
  await openRecipe(nora, 'Guacamole');
  await meetsNone('recipes like another');
});
