import { setTimeout as wait } from 'node:timers/promises';
import { ApolloProvider } from '@apollo/client/react';
import { act, render } from '@testing-library/react-native';
import { client } from '../../core/data/client';
import { answerTo } from '../../core/data/testing';
import { startFlow } from '../../core/store/testing';
import { QUERY_USER_RECIPES } from './recipeListsCatalog';
import { useUserRecipes } from './useUserRecipes';

const found = (totalCount: number, ...titles: string[]) => ({
  userRecipes: { totalCount, edges: titles.map(title => ({ node: { title } })) },
});

/** The client passes on an answer in a few turns of the event loop. */
const answered = () =>
  act(async () => {
    for (let turn = 0; turn < 10; turn++) await wait(0);
  });

let given: ReturnType<typeof useUserRecipes>;
function Screen(search: Parameters<typeof useUserRecipes>[0]) {
  given = useUserRecipes(search);
  return null;
}

async function show(props: object) {
  const screen = (more: object) => (
    <ApolloProvider client={client}>
      <Screen {...props} {...more} />
    </ApolloProvider>
  );
  const view = await render(screen({}));
  await answered();
  return { given: () => given, change: (more: object) => view.rerender(screen(more)) };
}

const titles = (given: ReturnType<typeof useUserRecipes>) =>
  given.userRecipes?.edges.map(({ node }) => node.title);

test.each([
  ['a search', { filterReducerName: 'recipeFilter' }, { filteredRecipeCount: 7 }],
  [
    'a collection',
    { filterReducerName: 'recipeFilter', recipeCollectionId: '3' },
    { filteredRecipeCount: null, filteredRecipeCountForCollection: { 3: 7 } },
  ],
  [
    'what is related to a recipe',
    { filterReducerName: 'recipeFilter', relatedRecipeId: '3' },
    { filteredRecipeCount: null, filteredRecipeCountForCollection: {} },
  ],
])('%s tells its filters how many recipes it has found', async (_, props, counts) => {
  const store = startFlow(function* idle() {});
  answerTo(QUERY_USER_RECIPES, found(7, 'Toast'));
  await show(props);
  expect(store.getState().recipeFilter).toMatchObject(counts);
});

test('the last results stay on the screen until those of a changed filter have been loaded', async () => {
  const search = answerTo(QUERY_USER_RECIPES, found(1, 'Toast'));
  const { given, change } = await show({ allergenFilters: ['Milk'], cookNowFilter: null });
  expect(search).toHaveBeenCalledWith(
    expect.objectContaining({ searchTerm: '', allergyFilters: ['Milk'], cookNowFilter: false }),
  );

  let arrive!: () => void;
  search.mockReturnValue(
    new Promise(resolve => {
      arrive = () => resolve(found(1, 'Soup'));
    }),
  );
  await change({ maxTime: 31 });
  expect([given().loading, titles(given())]).toEqual([true, ['Toast']]);
  arrive();
  await answered();
  expect([given().loading, titles(given())]).toEqual([false, ['Soup']]);
});
