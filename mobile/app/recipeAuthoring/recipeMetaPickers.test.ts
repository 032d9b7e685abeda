import { openTimePicker } from '../components/pickers/openPickers';
import { client } from '../core/data/client';
import { answerTo, OFFLINE } from '../core/data/testing';
import { EDIT_RECIPE_MUTATION } from '../recipes/catalog/recipeAuthoringCatalog';
import { RECIPE_QUERY } from '../recipes/catalog/recipesCatalog';
import { recipeMetaPickers } from './recipeMetaPickers';

jest.mock('../components/pickers/openPickers');

test('without a connection, the total time follows a new cook time', async () => {
  const recipe = { id: '7', prepTimeSeconds: 900, cookTimeSeconds: 1800, timeSeconds: 2700 };
  answerTo(RECIPE_QUERY, { recipe });
  answerTo(EDIT_RECIPE_MUTATION).mockRejectedValue(OFFLINE);
  const read = { query: RECIPE_QUERY, variables: { id: '7' } };
  await client.query(read);
  recipeMetaPickers(recipe).pickCookTime();
  jest.mocked(openTimePicker).mock.lastCall?.[0]?.onSelect?.(3600);
  expect(client.readQuery(read, true)?.recipe).toMatchObject({
    prepTimeSeconds: 900,
    cookTimeSeconds: 3600,
    timeSeconds: 4500,
  });
});
