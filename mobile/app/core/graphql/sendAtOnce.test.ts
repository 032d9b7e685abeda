import { client } from './client';
import { graphql } from './graphql';
import { sendAtOnce } from './sendAtOnce';
import { changeOfRecords } from './showUnsaved';
import { answerTo } from './testing';

const RECIPE = graphql(`query recipeForTest { recipe(id: 7) { id title servings } }`);
const EDIT = graphql(`mutation editForTest { editRecipe(recipeId: 7) { success message } }`);

test('later changes by other members show, even in a record that was changed here', async () => {
  const recipe = answerTo(RECIPE, { recipe: { id: '7', title: 'Pie', servings: 2 } });
  answerTo(EDIT, { editRecipe: { success: true } });
  const read = () => client.query({ query: RECIPE, fetchPolicy: 'network-only' });
  await read();
  await sendAtOnce(EDIT, {}, changeOfRecords(['RecipeNode:7'], { servings: 4 }));
  expect(client.cache.readQuery({ query: RECIPE }, true)?.recipe).toMatchObject({ servings: 4 });
  recipe.mockResolvedValue({ recipe: { id: '7', title: 'Cherry Pie', servings: 6 } });
  await read();
  const shown = client.cache.readQuery({ query: RECIPE }, true)?.recipe;
  expect(shown).toMatchObject({ title: 'Cherry Pie', servings: 6 });
});
