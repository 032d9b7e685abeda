import type { UnknownAction } from 'redux';
import { listFilterActions } from '../actions/listFilters';
import * as product from '../actions/productFilterActions';
import * as productSearch from '../actions/productSearchActions';
import { rangeFilterActions } from '../actions/rangeFilters';
import * as recipe from '../actions/recipeFilterActions';
import * as analytics from '../analytics/track';
import { configureStore } from '../session/configureStore';
import { rootReducer } from '../store/rootReducer';

const MAIN = 'recipeFilter';
const start = rootReducer(undefined, { type: 'START' });
const stateAfter = (...actions: UnknownAction[]) => actions.reduce(rootReducer, start);

test('each list has its own filters, but the user’s preferences are in all of them', () => {
  const state = stateAfter(
    listFilterActions.courseFilterAdded('Soups', 'planRecipeFilter'),
    recipe.dietFilterAdded('Keto'),
    product.allergenFilterAdded('Milk'),
  );
  const chosen = [state.recipeFilter, state.planRecipeFilter, state.collectionRecipeFilter].map(
    ({ courseFilters, dietFilters, allergenFilters }) => [
      ...courseFilters,
      ...dietFilters,
      ...allergenFilters,
    ],
  );
  expect(chosen).toEqual([['Keto'], ['Soups', 'Keto'], ['Keto']]);
  expect(state.productFilter).toMatchObject({ dietFilters: [], allergenFilters: ['Milk'] });
});

describe('the main recipe filter', () => {
  const soups = listFilterActions.courseFilterAdded('Soups', MAIN);
  const diets = [recipe.dietFilterAdded('Keto'), recipe.dietFilterAdded('Vegan')];
  const milk = { id: '1', name: 'milk' };

  test.each([
    ['counts a repeated value twice', [soups, soups], { filterCount: 2 }],
    [
      'removes all of them at once',
      [soups, soups, listFilterActions.courseFilterRemoved('Soups', MAIN)],
      { filterCount: 0, horizontalRecipeList: true },
    ],
    [
      'counts a range once',
      [rangeFilterActions.changeRecipeTimeFilter([0, 30], MAIN)],
      { filterCount: 1, horizontalRecipeList: false },
    ],
    [
      'keeps preferences and cook now through a reset',
      [...diets, soups, recipe.cookNowToggled(true), recipe.filtersReset()],
      {
        filterCount: 2,
        courseFilters: [],
        cookNowFilter: true,
        horizontalRecipeList: false,
      },
    ],
    [
      'is not narrowed by cook now',
      [recipe.cookNowToggled(true)],
      { filterCount: 0, horizontalRecipeList: true, hash: start.recipeFilter.hash },
    ],
    [
      'takes over only the fields that are given',
      [recipe.changeSortByFilter('Newest', MAIN), recipe.applyRecipeFilters({ maxTime: 31 }, MAIN)],
      { sortBy: 'Newest', maxTime: 31 },
    ],
    [
      'keeps one entry and the newest id of a disliked ingredient',
      [
        recipe.dislikedIngredientsFilterAdded([milk]),
        recipe.dislikedIngredientsFilterAdded([{ ...milk, id: '2' }]),
      ],
      { dislikedIngredientsFilters: ['milk'], dislikedIngredientsIdByName: { milk: '2' } },
    ],
    [
      'still knows the id of a removed one',
      [
        recipe.dislikedIngredientsFilterAdded([milk]),
        recipe.dislikedIngredientsFilterRemoved(['milk']),
      ],
      { dislikedIngredientsFilters: [], dislikedIngredientsIdByName: { milk: '1' } },
    ],
  ])('%s', (_, actions, expected) => {
    expect(stateAfter(...actions).recipeFilter).toMatchObject(expected);
  });
});

test('resetting the product filter keeps the diets and allergens', () => {
  const name = product.DEFAULT_REDUCER_NAME;
  const { productFilter, productSearchProps } = stateAfter(
    product.dietFilterAdded('Keto'),
    product.allergenFilterAdded('Milk'),
    product.nutrientContentFilterAdded('Low Fat', name),
    productSearch.searchTermSubmitted('oats', name),
    recipe.setLoadingFilteredResults(true, name),
    recipe.totalCountUpdated(12, name),
    recipe.filtersReset(name),
  );
  expect(productFilter).toMatchObject({
    filterCount: 2,
    totalCount: 12,
    loadingFilteredResults: false,
    submittedSearchTerm: 'oats',
  });
  expect(productSearchProps.submittedSearchTerm).toBe('');
});

test.each([
  [
    'a range back at its limits',
    [rangeFilterActions.changeRecipeTimeFilter([0, 90], MAIN)],
    [['DISABLE_RECIPE_FILTER', 'Time']],
  ],
  [
    'a diet, once for all slices',
    [recipe.dietFilterAdded('Keto')],
    [['ENABLE_RECIPE_FILTER', 'Diet']],
  ],
  ['saved diets that come back', [recipe.dietFilterAddedFromSaga('Keto', true)], []],
  ['a diet of the product filter', [product.dietFilterAdded('Keto')], []],
  [
    'a reset of any filter',
    [recipe.filtersReset('productFilter')],
    [['CLEAR_RECIPE_FILTERS', undefined]],
  ],
  [
    'cook now that was on already',
    [recipe.cookNowToggled(true), recipe.cookNowToggled(true)],
    [['ENABLE_RECIPE_FILTER', 'CookNow']],
  ],
])('analytics hear of %s', (_, actions, events) => {
  const track = jest.spyOn(analytics, 'track').mockReset();
  const store = configureStore([]);
  for (const action of actions) store.dispatch(action);
  expect(track.mock.calls.map(([event, sent]) => [event, sent?.filter_name])).toEqual(events);
});
