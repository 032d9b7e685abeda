import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household, phone } from './household.ts';
import {
  addPhoto,
  goBack,
  importRecipeFrom,
  labelled,
  openMyRecipes,
  openRecipe,
  openRecipeImport,
  openShoppingList,
  openTab,
  readStorage,
  shown,
  tap,
  until,
} from './steps.ts';

const household = await Household.open();

const INGREDIENTS = '#crust\n1 1/2 cups flour\n1/2 cup butter\n#filling\n4 cups cherries';
const LINK = 'https://pies.example/my-grandmother/cherry-pie/the-second-step-with-pictures.html';
const STEPS = `Rub the butter into the flour.\nBake for 45 minutes as on ${LINK}`;

async function startRecipe(page: Page, name: string) {
  await openMyRecipes(page);
  await tap(page, 'Add new recipe');
  await tap(page, 'Write a new recipe');
  await labelled(page, 'RECIPE NAME').fill(name);
  await next(page);
}

const next = (page: Page) => labelled(page, 'Next').click();
const field = (page: Page, name: string) =>
  page.getByRole('textbox', { name }).filter({ visible: true });

async function pick(page: Page, part: string, choice: string) {
  await tap(page, part);
  await tap(page, choice);
}

test('Nora writes a recipe as on paper, and publishes it', async () => {
  const nora = await household.member('nora');
  await startRecipe(nora, 'Pie');

  await field(nora, 'Ingredient List').fill(INGREDIENTS);
  // The typed text is kept when the page is reloaded. People need longer for that than the browser
  // needs to store it.
  const isStored = async () => (await readStorage(nora)).includes('4 cups cherries');
  await until(isStored, 'the typed text isn’t stored');
  await nora.reload();
  await openMyRecipes(nora);
  await nora.getByRole('button', { name: /^Imported/ }).click();
  await nora.getByRole('button', { name: 'Pie', exact: true }).click();
  await next(nora);
  const isKept = async () => (await field(nora, 'Ingredient List').inputValue()) === INGREDIENTS;
  await until(isKept, 'the typed text is gone');
  await next(nora);

  await field(nora, 'Direction List').fill(STEPS);
  await next(nora);
  await addPhoto(nora, /UPLOAD A PHOTO/, 'recipes/apple-galette.webp');
  await next(nora);

  await shown(nora, 'COURSE').waitFor();
  await next(nora);
  await shown(nora, 'YOU MUST SELECT SERVINGS').waitFor();
  await pick(nora, 'SERVINGS', '4 servings');
  await pick(nora, 'COOK TIME', 'Confirm');
  await pick(nora, 'COURSE', 'Desserts');
  await pick(nora, 'CUISINE', 'American');
  await next(nora);
  await field(nora, 'CHEF’S NOTE').fill('As my grandmother made it.');
  await next(nora);

  await shown(nora, '3 INGREDIENTS').waitFor();
  await tap(nora, 'Done');
  await nora.getByRole('tab', { name: 'Directions' }).waitFor();
  await nora.getByRole('tab', { name: 'Directions' }).click();
  await nora.getByText('Rub the butter into the flour.').filter({ visible: true }).waitFor();
  const step = await nora.getByText(LINK).filter({ visible: true }).boundingBox();
  assert(step && step.x + step.width <= phone.width, 'a link in a step runs out of the window');

  // The system's "back" leads where the arrow does.
  await nora.goBack();
  await nora.getByRole('heading', { name: 'Imported' }).waitFor();
});

type Pictured = {
  id: string;
  title: string;
  imageFile: string;
  recipeimageSet: { edges: { node: { sourceUrl: string } }[] };
};

async function picturesOf(title: string) {
  const { userRecipes } = await household.ask<{ userRecipes: { edges: { node: Pictured }[] } }>(
    'nora',
    `{ userRecipes(searchTerm: "${title}") { edges { node {
         title imageFile recipeimageSet { edges { node { sourceUrl } } } } } } }`,
  );
  const recipe = userRecipes.edges.find(({ node }) => node.title === title)?.node;
  assert.ok(recipe);
  return [recipe.imageFile, ...recipe.recipeimageSet.edges.map(({ node }) => node.sourceUrl)];
}

test('Nora’s own photo of her pie is shown above the shopping list', async () => {
  const nora = await household.member('nora');
  const [photo] = await picturesOf('Pie');
  const { userRecipes } = await household.ask<{ userRecipes: { edges: { node: Pictured }[] } }>(
    'nora',
    '{ userRecipes(searchTerm: "Pie") { edges { node { id title } } } }',
  );
  const pie = userRecipes.edges.find(({ node }) => node.title === 'Pie')?.node;
  await household.ask(
    'nora',
    `mutation { addRecipeToShoppingList(recipeId: ${pie?.id}) { success } }`,
  );
  await openShoppingList(nora);
  const picture = nora.locator(`img[src="${photo}"]`).filter({ visible: true }).first();
  const isLoaded = () => picture.evaluate(image => (image as HTMLImageElement).naturalWidth > 0);
  await until(isLoaded, 'her photo is missing');
});

test('Nora changes a recipe’s pictures on two devices, and both changes are kept', async () => {
  const devices = [await household.member('nora'), await household.memberElsewhere('nora')];
  for (const device of devices) {
    await openRecipe(device, 'Pie');
    await tap(device, 'Edit');
    await labelled(device, 'Edit pictures').click();
    await shown(device, 'Cover').waitFor();
  }
  const [apples] = await picturesOf('Pie');
  const [phone, laptop] = devices;
  await addPhoto(laptop, /Add a photo/, 'recipes/carrot-cake.webp');
  await addPhoto(phone, /Add a photo/, 'recipes/cherry-pie.webp');
  await next(phone);
  await labelled(phone, 'Edit pictures').waitFor();
  const [, cherries] = await picturesOf('Pie');

  await labelled(laptop, 'Delete photos').click();
  await laptop.getByLabel('Delete photo', { exact: true }).first().click();
  await next(laptop);
  await labelled(laptop, 'Edit pictures').waitFor();
  const pictures = await picturesOf('Pie');
  assert.equal(pictures.length, 2);
  assert(pictures.includes(cherries) && !pictures.includes(apples));
});

test('Nora and Sam edit the same recipe, and both changes are kept', async () => {
  const nora = await household.member('nora');
  await openRecipeImport(nora);
  await importRecipeFrom(nora, `${household.address}/static/samples/cherry-pie.html`);
  await tap(nora, 'View Imported Recipes');
  await tap(nora, 'Ready for review!');
  await tap(nora, 'OK');
  const list = field(nora, 'Ingredient List');
  await list.fill((await list.inputValue()).replace('1 tsp salt', '2 tsp salt'));

  const sam = await household.member('sam');
  await openMyRecipes(sam);
  await sam.getByRole('button', { name: /^Imported/ }).click();
  await tap(sam, 'Ready for review!');
  await tap(sam, 'OK');
  const samsList = field(sam, 'Ingredient List');
  await samsList.fill(`${await samsList.inputValue()}1 lemon`);
  await next(sam);
  await field(sam, 'Directions Steps').waitFor();

  await next(nora);
  await tap(nora, 'OK');
  assert.match(await list.inputValue(), /2 tsp salt.*1 lemon/s);
  await next(nora);
  await field(nora, 'Directions Steps').waitFor();
  await next(nora);
  await shown(nora, 'COURSE').waitFor();
  await next(nora);
  await shown(nora, '10 INGREDIENTS').waitFor();
  await tap(nora, 'Done');
  await nora.getByRole('tab', { name: 'Directions' }).waitFor();
  await goBack(nora);
  await nora.getByText('Ready for review!').waitFor({ state: 'detached' });
});

test('Nora remixes a planned dish, and each tab stays where she left it', async () => {
  const nora = await household.member('nora');
  await openTab(nora, 'PLAN');
  await tap(nora, 'Maple Pecan Granola');
  await tap(nora, 'Details');
  await tap(nora, 'REMIX RECIPE');
  await tap(nora, 'Save Remix');
  await shown(nora, 'REMIXED FROM').waitFor();
  await openTab(nora, 'PLAN');
  await goBack(nora);
  await shown(nora, 'CURRENT').waitFor();

  await openTab(nora, 'PROFILE');
  await nora.getByText(/^My Recipes/).click();
  await nora.getByRole('button', { name: /^Imported/ }).waitFor();
  await nora.getByRole('tab', { name: 'EXPLORE' }).filter({ visible: true }).click();
  await nora.getByPlaceholder('Search all recipes').filter({ visible: true }).waitFor();
});
