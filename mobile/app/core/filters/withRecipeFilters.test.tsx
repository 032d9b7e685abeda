import { act, render } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { REFRESH_ALLERGENS_DIETS } from '../actions/recipeFilterActions';
import { startFlow } from '../store/testing';
import { type WithRecipeFilters, withRecipeFilters } from './withRecipeFilters';

test('a screen uses the filters that its route names', async () => {
  let screen!: WithRecipeFilters;
  const Screen = withRecipeFilters((props: WithRecipeFilters) => {
    screen = props;
    return null;
  });
  const store = startFlow(function* idle() {});
  const dispatch = jest.spyOn(store, 'dispatch');
  const route = { params: { filterReducerName: 'planRecipeFilter' } };
  await render(
    <Provider store={store}>
      <Screen route={route} filterReducerName="recipeFilter" cookNowFilter />
    </Provider>,
  );

  await act(() => {
    screen.courseFilterAdded('Soups');
    screen.videoFilterToggled(true, 'recipeFilter');
    screen.dietFilterAdded('Keto');
    screen.refreshAllergensDiets();
  });

  const { planRecipeFilter, recipeFilter } = store.getState();
  expect(planRecipeFilter).toMatchObject({ courseFilters: ['Soups'], dietFilters: ['Keto'] });
  expect(recipeFilter).toMatchObject({ courseFilters: [], videoFilter: true });
  expect(dispatch).toHaveBeenLastCalledWith({
    type: REFRESH_ALLERGENS_DIETS,
    payload: { fetchPolicy: undefined },
  });
  expect(screen.cookNowFilter).toBe(true);
});
