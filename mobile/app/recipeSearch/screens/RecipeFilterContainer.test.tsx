import { NavigationContainer } from '@react-navigation/native';
import { screen } from '@testing-library/react-native';
import { act } from 'react';
import { renderWithStore, screenWith } from '../../components/testing';
import { dietFilterAdded, setFilteredRecipeCount } from '../../core/actions/recipeFilterActions';
import { knowRosa } from '../../core/user/testing';
import RecipeFilterContainer from './RecipeFilterContainer';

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
