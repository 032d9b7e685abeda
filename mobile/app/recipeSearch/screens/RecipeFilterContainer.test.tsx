import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, screen } from '@testing-library/react-native';
import { act } from 'react';
import { renderWithStore, screenWith } from '../../components/testing';
import { listFilterActions } from '../../core/actions/listFilters';
import { dietFilterAdded, setFilteredRecipeCount } from '../../core/actions/recipeFilterActions';
import { answerTo } from '../../core/data/testing';
import { NavigationService } from '../../core/navigation/navigationService';
import { ToastService } from '../../core/toast/toastService';
import { knowRosa } from '../../core/user/testing';
import * as alerts from '../../platform/controls/alert';
import { QUERY_CORE_INGREDIENTS_WITH_CATEGORY } from '../../products/catalog/ingredientsCatalog';
import RecipeFilterContainer from './RecipeFilterContainer';
import SearchCoreIngredientsContainer from './SearchCoreIngredientsContainer';

test('recipes that nobody has counted aren’t called none', async () => {
  knowRosa();
  const store = await renderWithStore(
    <NavigationContainer>
      {screenWith(RecipeFilterContainer, { navigation: {}, route: {} })}
    </NavigationContainer>,
  );
  expect(screen.getByText('Show all recipes')).toBeTruthy();
  await act(() => store.dispatch(dietFilterAdded('Vegan', true)));
  expect(screen.getByText('Done')).toBeTruthy();
  expect(screen.queryByText('0 RECIPES')).toBeNull();
  await act(() => store.dispatch(setFilteredRecipeCount(0, 'recipeFilter')));
  expect(screen.getByText('Show 0 recipes')).toBeTruthy();
  expect(screen.getByText('0 RECIPES')).toBeTruthy();
});

test('the results of a search are counted without any filter', async () => {
  knowRosa();
  const store = await renderWithStore(
    <NavigationContainer>
      {screenWith(RecipeFilterContainer, { navigation: {}, route: { params: { isSearch: true } } })}
    </NavigationContainer>,
  );
  await act(() => store.dispatch(setFilteredRecipeCount(16, 'recipeFilter')));
  expect(screen.getByText('16 RECIPES')).toBeTruthy();
  expect(screen.getByText('Show 16 recipes')).toBeTruthy();
});

test('an ingredient that is already chosen, or the fourth, isn’t called added', async () => {
  const edges = ['rice', 'basil'].map(name => ({
    node: { id: name, name, isRecipeIngredient: true },
  }));
  answerTo(QUERY_CORE_INGREDIENTS_WITH_CATEGORY, { allIngredients: { edges } });
  const ask = jest.spyOn(alerts, 'alert').mockResolvedValue('OK');
  const told = jest.spyOn(ToastService, 'showToastWithAction').mockReturnValue();
  const navigate = jest.spyOn(NavigationService, 'navigate').mockReturnValue();
  const store = await renderWithStore(
    <NavigationContainer>
      {screenWith(RecipeFilterContainer, { navigation: {}, route: {} })}
    </NavigationContainer>,
  );
  await act(() => {
    for (const name of ['milk', 'eggs'])
      store.dispatch(listFilterActions.ingredientFilterAdded(name, 'recipeFilter'));
  });
  await fireEvent.press(screen.getByText('Ingredients'));
  await fireEvent.press(await screen.findByText('SEARCH ALL INGREDIENTS'));
  const [, params] = navigate.mock.lastCall ?? [];
  const { onSelectIngredient } = params as { onSelectIngredient: (edge: object) => boolean };
  await act(async () => expect(onSelectIngredient(edges[0])).toBe(true));
  // An "Undo" would remove the earlier choice.
  await act(async () => expect(onSelectIngredient(edges[0])).toBe(false));
  expect(store.getState().recipeFilter.ingredientFilters).toEqual(['milk', 'eggs', 'rice']);

  await renderWithStore(screenWith(SearchCoreIngredientsContainer, { route: { params } }));
  await fireEvent.changeText(screen.getByPlaceholderText('Search for ingredient'), 'bas');
  await fireEvent.press(await screen.findByText('Basil'));
  expect(ask).toHaveBeenCalledTimes(1);
  expect(told).not.toHaveBeenCalled();
  screen.getByText('Basil');
});
