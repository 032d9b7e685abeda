import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ask, change, signIn } from '../core/testing/testing.ts';

// Nora and Sam live together, and edit the same recipe.
const nora = await signIn('Nora');
const sam = await signIn('Sam');

type Node<Fields> = { edges: { node: { id: string } & Fields }[] };
type Recipe = {
  imageFile: string;
  recipeimageSet: Node<{ sourceUrl: string }>;
  recipeingredientSet: Node<object>;
  recipedirectionSet: Node<{ rawDirectionString: string; ingredients: Node<object> }>;
};
const ids = ({ edges }: Node<object>) => edges.map(({ node }) => node.id);

async function read(id: string) {
  const { data } = await ask<{ recipe: Recipe }>(
    nora,
    `{ recipe(id: ${id}) {
      imageFile
      recipeimageSet { edges { node { id sourceUrl } } }
      recipeingredientSet { edges { node { id } } }
      recipedirectionSet { edges { node {
        id rawDirectionString ingredients { edges { node { id } } }
      } } }
    } }`,
  );
  const { recipe } = data;
  const steps = recipe.recipedirectionSet.edges.map(({ node }) => node);
  return {
    pictures: [recipe.imageFile, ...recipe.recipeimageSet.edges.map(({ node }) => node.sourceUrl)],
    lineIds: ids(recipe.recipeingredientSet),
    stepIds: ids(recipe.recipedirectionSet),
    texts: steps.map(({ rawDirectionString }) => rawDirectionString).join(' '),
    usedIds: steps.map(({ ingredients }) => ids(ingredients)),
  };
}

async function newRecipe() {
  const { recipe } = await change<{ recipe: { id: string } }>(
    nora,
    'createRecipe(title: "Family pie") { recipe { id } }',
  );
  // The application sends the title, and people paste it with their list.
  const lines = JSON.stringify('Family pie\nFamily pie\n\n2 apples\n1 cup sugar\n3 eggs');
  const steps = JSON.stringify('Chop.\nMix.\nRoll.\nBake.');
  await change(
    nora,
    `bulkCreateOrUpdateRecipeIngredient(recipeId: ${recipe.id}, rawIngredientListString: ${lines}) { success }`,
  );
  await change(
    nora,
    `bulkCreateOrUpdateRecipeDirection(recipeId: ${recipe.id}, rawDirectionListString: ${steps}) { success }`,
  );
  return recipe.id;
}

const editStep = (token: string, recipeId: string, what: string) =>
  change(token, `editRecipeDirection(recipeId: ${recipeId}, ${what}) { success message }`);

test('two people move different steps, and neither takes the other’s order back', async () => {
  const id = await newRecipe();
  const [chop, mix, roll, bake] = (await read(id)).stepIds;
  const shown = `shownRecipeDirectionIds: [${[chop, mix, roll, bake]}]`;
  const move = (token: string, order: string[], more = '') =>
    editStep(token, id, `orderedRecipeDirectionIds: [${order}], ${shown} ${more}`);

  await move(nora, [bake, chop, mix, roll]);
  await move(sam, [mix, roll, bake, chop]);
  assert.equal((await read(id)).texts, 'Bake. Mix. Roll. Chop.');

  const longAgo = ', madeSecondsAgo: 3600, deviceUuid: "her phone"';
  await move(nora, [chop, bake, mix, roll], longAgo);
  assert.equal((await read(id)).texts, 'Bake. Mix. Roll. Chop.', '"Bake." was moved later');
  await move(nora, [mix, chop, roll, bake], longAgo);
  assert.equal((await read(id)).texts, 'Bake. Mix. Roll. Chop.', 'so was "Chop."');
});

test('an edited text keeps the steps that somebody is moving', async () => {
  const id = await newRecipe();
  const [chop, mix, roll, bake] = (await read(id)).stepIds;
  await change(
    nora,
    `bulkCreateOrUpdateRecipeDirection(recipeId: ${id}, rawDirectionListString: "Wash.\\nChop.\\nRoll.\\nBake.") { success }`,
  );
  const before = `shownRecipeDirectionIds: [${[chop, mix, roll, bake]}]`;
  await editStep(sam, id, `orderedRecipeDirectionIds: [${[bake, chop, mix, roll]}], ${before}`);
  assert.equal((await read(id)).texts, 'Bake. Wash. Chop. Roll.');
  const gone = await editStep(sam, id, `orderedRecipeDirectionIds: [${mix}], ${before}`);
  assert.equal(gone.success, false, 'nothing was moved');
});

test('a corrected step keeps its place while somebody cooks, and the ingredients linked by hand', async () => {
  const id = await newRecipe();
  const write = (steps: string) =>
    change(
      nora,
      `bulkCreateOrUpdateRecipeDirection(recipeId: ${id}, rawDirectionListString: ${JSON.stringify(steps)}) { success }`,
    );
  await write('Peel the apples.\nStir all for ten minutes.\nBake.');
  const { stepIds, lineIds } = await read(id);
  const [apples, sugar, eggs] = lineIds;
  const link = `recipeDirectionId: ${stepIds[1]}, recipeIngredientId: ${eggs}`;
  await change(nora, `linkRecipeIngredientToDirection(${link}) { success }`);

  await write(
    'Wash everything.\nPeel the apples.\nStir all and the sugar for twelve minutes.\nBake.',
  );
  const corrected = await read(id);
  assert.deepEqual(corrected.stepIds.slice(1), stepIds);
  assert.deepEqual(corrected.usedIds, [[], [apples], [sugar, eggs], []]);
});

test('two people choose different ingredients of one step', async () => {
  const id = await newRecipe();
  const { stepIds, lineIds } = await read(id);
  const [apples, sugar, eggs] = lineIds;
  const choose = (token: string, used: string[], shown: string[]) =>
    editStep(
      token,
      id,
      `recipeDirectionId: ${stepIds[1]}, recipeIngredientIds: [${used}], shownRecipeIngredientIds: [${shown}]`,
    );
  await choose(nora, [apples, sugar], []);
  await choose(nora, [sugar], [apples, sugar]);
  await choose(sam, [apples, sugar, eggs], [apples, sugar]);
  assert.deepEqual((await read(id)).usedIds[1], [sugar, eggs]);
});

test('whoever cooks reads what is optional, until somebody says that it isn’t', async () => {
  const id = await newRecipe();
  const lines = JSON.stringify('2 apples\n1 tbsp raisins, chopped (optional)');
  await change(
    nora,
    `bulkCreateOrUpdateRecipeIngredient(recipeId: ${id}, rawIngredientListString: ${lines}) { success }`,
  );
  const notes = async () => {
    const { data } = await ask<{
      recipe: { recipeingredientSet: Node<{ preparationNotes: string | null }> };
    }>(
      nora,
      `{ recipe(id: ${id}) { recipeingredientSet { edges { node { id preparationNotes } } } } }`,
    );
    return data.recipe.recipeingredientSet.edges.map(({ node }) => node.preparationNotes);
  };
  assert.deepEqual(await notes(), [null, 'optional, chopped']);
  const [, raisins] = (await read(id)).lineIds;
  for (const written of ['chopped (optional)', 'chopped']) {
    await change(
      nora,
      `editRecipeIngredient(recipeId: ${id}, recipeIngredientId: ${raisins},
        ingredientName: "raisins", preparationNotes: "${written}", quantity: 2) { success }`,
    );
    assert.deepEqual(await notes(), [null, written]);
  }
});

test('who cooks with cups reads them, and who weighs reads grams, if the recipe tells both', async () => {
  const id = await newRecipe();
  const lines = JSON.stringify(
    '250 g (2 cups) flour\n15 ml / 1 tbsp oil\n100 g (3.5 oz) chocolate',
  );
  await change(
    nora,
    `bulkCreateOrUpdateRecipeIngredient(recipeId: ${id}, rawIngredientListString: ${lines}) { success }`,
  );
  const amounts = async () => {
    const { data } = await ask<{
      recipe: { recipeingredientSet: Node<{ unitName: string; imperialUnitQuantity: number }> };
    }>(
      nora,
      `{ recipe(id: ${id}) { recipeingredientSet { edges { node {
        id unitName imperialUnitQuantity
      } } } } }`,
    );
    return data.recipe.recipeingredientSet.edges.map(
      ({ node }) => `${node.imperialUnitQuantity} ${node.unitName}`,
    );
  };
  const measureIn = (unitSystem: string) =>
    change(nora, `userSettingMutation(unitSystem: "${unitSystem}") { success }`);
  assert.deepEqual(await amounts(), ['2 cups', '1 tablespoon', '100 grams']);
  await measureIn('METRIC');
  assert.deepEqual(await amounts(), ['250 grams', '15 milliliters', '100 grams']);
  await measureIn('CUSTOMARY');
});

test('of two people who save a whole list at the same moment, the second one first sees the other’s lines', async () => {
  const id = await newRecipe();
  const save = (token: string, text: string, shownLines: string[]) =>
    change(
      token,
      `bulkCreateOrUpdateRecipeIngredient(recipeId: ${id},
        rawIngredientListString: ${JSON.stringify(text)}, shownLines: ${JSON.stringify(shownLines)}
      ) { success }`,
    );
  const shown = ['2 apples', '1 cup sugar', '3 eggs'];
  assert.equal((await save(nora, '4 apples\n1 cup sugar\n3 eggs', shown)).success, true);
  const { lineIds } = await read(id);
  assert.equal((await save(sam, '2 apples\n1 cup sugar', shown)).success, false);
  assert.deepEqual((await read(id)).lineIds, lineIds);
  const merged = await save(sam, '4 apples\n1 cup sugar', ['4 apples', '1 cup sugar', '3 eggs']);
  assert.equal(merged.success, true);
});

const PIXEL = Buffer.from('iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk', 'base64');

async function upload(token: string, recipeId: string) {
  const { uploadUrl, imageUrl } = await change<{ uploadUrl: string; imageUrl: string }>(
    token,
    `getRecipePictureUploadUrl(recipeId: ${recipeId}) { uploadUrl imageUrl }`,
  );
  await fetch(uploadUrl, { method: 'PUT', body: PIXEL });
  return imageUrl;
}

test('two people add, remove and sort pictures of one recipe', async () => {
  const id = await newRecipe();
  const save = (token: string, pictures: string[], shown: string[]) =>
    change(
      token,
      `editRecipe(recipeId: ${id}, imageUrls: ${JSON.stringify(pictures)},
        shownImageUrls: ${JSON.stringify(shown)}) { success message }`,
    );
  const [whole, slice, crumbs] = [
    await upload(nora, id),
    await upload(nora, id),
    await upload(nora, id),
  ];
  await save(nora, [whole, slice, crumbs], []);

  const table = await upload(sam, id);
  await save(nora, [slice, whole], [whole, slice, crumbs]);
  const answer = await save(sam, [crumbs, whole, slice, table], [whole, slice, crumbs]);
  assert.deepEqual(answer, { success: true, message: null });
  assert.deepEqual((await read(id)).pictures, [slice, table, whole]);

  const foreign = 'https://elsewhere.example/a.jpg';
  assert.equal((await save(sam, [foreign], [])).success, false);
  const many = await save(
    sam,
    Array.from({ length: 31 }, (_, at) => `${foreign}?${at}`),
    [],
  );
  assert.match(many.message ?? '', /up to 30 pictures/);
});

test('a recipe takes half a year at most, because nobody could open a longer one', async () => {
  const id = await newRecipe();
  const edit = (time: string) => change(nora, `editRecipe(recipeId: ${id}, ${time}) { success }`);
  assert.equal((await edit('cookTimeSeconds: 2000000000')).success, false);
  assert.equal((await edit('prepTimeSeconds: 7776000, cookTimeSeconds: 3600')).success, true);
  const { errors } = await ask(nora, `{ recipe(id: ${id}) { timeSeconds } }`);
  assert.equal(errors, undefined);
});

test('a title that was typed long ago doesn’t replace a newer one', async () => {
  const id = await newRecipe();
  const edit = (token: string, what: string) =>
    change(token, `editRecipe(recipeId: ${id}, ${what}) { success }`);
  await edit(sam, 'title: "Sam’s pie", deviceUuid: "his phone"');
  await edit(nora, 'title: "Pie", servings: 7, madeSecondsAgo: 3600, deviceUuid: "her phone"');
  const { data } = await ask<{ recipe: object }>(nora, `{ recipe(id: ${id}) { title servings } }`);
  assert.deepEqual(data.recipe, { title: 'Sam’s pie', servings: 7 });
});

test('“salt and pepper” becomes two ingredients, which stand together and belong to the same steps', async () => {
  const id = await newRecipe();
  const { lineIds, stepIds } = await read(id);
  const [apples, sugar] = lineIds;
  await change(
    nora,
    `linkRecipeIngredientToDirection(recipeDirectionId: ${stepIds[1]}, recipeIngredientId: ${apples}) { success }`,
  );
  await change(
    nora,
    `editRecipeIngredient(recipeId: ${id}, recipeIngredientId: ${apples}, ingredientName: "Salt and pepper") { success }`,
  );
  const after = await read(id);
  const [salt, pepper, next] = after.lineIds;
  assert.deepEqual([salt, next], [apples, sugar]);
  assert.deepEqual(after.usedIds[1], [salt, pepper]);
});
