import { test } from 'node:test';
import { Household } from './household.ts';
import { answerTo, goBack, labelled, openRecipe, scrollTo, shown, tap } from './steps.ts';

const household = await Household.open();

const PANCAKES = 'Fluffy Buttermilk Pancakes with Blueberries';

test('a review is written, read by others and changed', async () => {
  const nora = await household.member('nora');
  await openRecipe(nora, PANCAKES);
  await scrollTo(nora, labelled(nora, '3 of 5 stars'));
  await labelled(nora, '3 of 5 stars').click();
  await shown(nora, 'Good').waitFor();
  await labelled(nora, 'Comment').fill('Gone in ten minutes.');
  await tap(nora, 'POST REVIEW');
  await shown(nora, 'My review').waitFor();

  const sam = await household.member('sam');
  await openRecipe(sam, PANCAKES);
  await scrollTo(sam, shown(sam, 'Gone in ten minutes.'));
  await sam.getByText(/^SEE MORE REVIEWS/).click();
  const ofNora = sam.getByText('Nora Whitfield').filter({ visible: true }).locator('..');
  await ofNora.getByLabel('This is useful').click();
  await shown(sam, PANCAKES).waitFor();
  await goBack(sam);
  await labelled(sam, 'Not useful after all').waitFor();

  await tap(nora, 'EDIT');
  await labelled(nora, '5 of 5 stars').click();
  await labelled(nora, 'Comment').pressSequentially(' Twice!');
  await nora.context().setOffline(true);
  await tap(nora, 'POST REVIEW');
  await nora.context().setOffline(false);
  await tap(nora, 'TRY AGAIN');
  await tap(nora, 'POST REVIEW');
  await shown(nora, 'Gone in ten minutes. Twice!').waitFor();
});

test('whoever reports a review sees no more of its author', async () => {
  const { userRecipes } = await household.ask<{
    userRecipes: { edges: { node: { id: string } }[] };
  }>('grace', `{ userRecipes(searchTerm: "${PANCAKES}", first: 1) { edges { node { id } } } }`);
  await household.ask(
    'grace',
    `mutation { ratingMutation(recipeId: ${userRecipes.edges[0].node.id}, ratingScore: 1, review: "This cook is an idiot.") { success } }`,
  );
  const sam = await household.member('sam');
  await openRecipe(sam, PANCAKES);
  const insult = shown(sam, 'This cook is an idiot.');
  await scrollTo(sam, insult);
  await insult.locator('..').getByLabel('Report this review').click();
  await tap(sam, 'Offensive language');
  await tap(sam, 'Report');
  await sam.getByText(/You won’t see this person’s reviews any more/).waitFor();
  await insult.waitFor({ state: 'detached' });
});

test("one's own recipe is read on its website, and deleted", async () => {
  const { importRecipe } = await household.ask<{ importRecipe: { recipe: { id: string } } }>(
    'nora',
    `mutation {
      importRecipe(sourceUrl: "${household.address}/static/samples/cherry-pie.html") { recipe { id } }
    }`,
  );
  const { id } = importRecipe.recipe;
  await household.ask(
    'nora',
    `mutation { editRecipe(recipeId: ${id}, published: true) { success } }`,
  );
  const nora = await household.member('nora');
  await openRecipe(nora, 'Old-Fashioned Cherry Pie');

  await labelled(nora, 'Options').click();
  await tap(nora, 'View on source website');
  const page = nora.frameLocator('iframe[title=Page]');
  await page.getByRole('heading', { name: 'Old-Fashioned Cherry Pie' }).waitFor();
  await labelled(nora, 'Close').click();

  await labelled(nora, 'Options').click();
  await tap(nora, 'Delete');
  const deleted = answerTo(nora, 'deleteRecipeMutation');
  await tap(nora, 'Yes, delete this recipe');
  await deleted;
  await nora.getByText(/There aren't any recipes matching/).waitFor();
});
