import { act, renderHook } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { REFRESH_ALLERGENS_DIETS } from '../actions/recipeFilterActions';
import { startFlow } from '../store/testing';
import { useRecipeFilters } from './useRecipeFilters';

test('a screen uses the filters that its route names', async () => {
  const store = startFlow(function* idle() {});
  const dispatch = jest.spyOn(store, 'dispatch');
  const route = { params: { filterReducerName: 'planRecipeFilter' } };
  const { result } = await renderHook(
    () => useRecipeFilters({ route, filterReducerName: 'recipeFilter', cookNowFilter: true }),
    { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> },
  );

  await act(() => {
    result.current.courseFilterAdded('Soups');
    result.current.videoFilterToggled(true, 'recipeFilter');
    result.current.dietFilterAdded('Keto');
    result.current.refreshAllergensDiets();
  });

  const { planRecipeFilter, recipeFilter } = store.getState();
  expect(planRecipeFilter).toMatchObject({ courseFilters: ['Soups'], dietFilters: ['Keto'] });
  expect(recipeFilter).toMatchObject({ courseFilters: [], videoFilter: true });
  expect(dispatch).toHaveBeenLastCalledWith({
    type: REFRESH_ALLERGENS_DIETS,
    payload: { savesChosen: undefined },
  });
  expect(result.current.cookNowFilter).toBe(true);
});
