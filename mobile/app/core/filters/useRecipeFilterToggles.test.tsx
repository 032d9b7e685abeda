import { act, render } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import * as alerts from '../../platform/controls/alert';
import { startFlow } from '../store/testing';
import { type RecipeFilterToggles, useRecipeFilterToggles } from './useRecipeFilterToggles';

let filters!: RecipeFilterToggles;
function Screen() {
  filters = useRecipeFilterToggles({});
  return null;
}

beforeEach(async () => {
  await render(
    <Provider store={startFlow(function* idle() {})}>
      <Screen />
    </Provider>,
  );
});

test.each<[string, () => void, Partial<RecipeFilterToggles>, Partial<RecipeFilterToggles>]>([
  [
    'a diet',
    () => filters.updateDietFilters('Keto'),
    { dietFilters: ['Keto'] },
    { dietFilters: [] },
  ],
  ['an order', () => filters.updateSortByFilter('Newest'), { sortBy: 'Newest' }, { sortBy: null }],
  ['a time', () => filters.updateTimeFilter(31), { maxTime: 31 }, { minTime: 0, maxTime: 90 }],
  [
    'a price',
    () => filters.updatePriceFilter([1, 2]),
    { minPrice: 1, maxPrice: 2 },
    { minPrice: 0, maxPrice: 25 },
  ],
])('%s is chosen by one tap and cleared by the next', async (_, tap, chosen, cleared) => {
  await act(tap);
  expect(filters).toMatchObject(chosen);
  await act(tap);
  expect(filters).toMatchObject(cleared);
});

test('a fourth ingredient can’t be chosen', async () => {
  const alert = jest.spyOn(alerts, 'alert').mockResolvedValue('OK');
  for (const name of ['Milk', 'Eggs', 'Flour', 'Salt']) {
    await act(() => filters.updateIngredientsFilter(name));
  }
  expect(filters.ingredientFilters).toEqual(['Milk', 'Eggs', 'Flour']);
  expect(alert).toHaveBeenCalledTimes(1);
});
