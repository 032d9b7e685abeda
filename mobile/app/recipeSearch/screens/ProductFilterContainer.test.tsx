import { NavigationContainer } from '@react-navigation/native';
import { screen, userEvent } from '@testing-library/react-native';
import { act } from 'react';
import { renderWithStore, screenWith } from '../../components/testing';
import { searchTermSubmitted } from '../../core/actions/productSearchActions';
import { totalCountUpdated } from '../../core/actions/recipeFilterActions';
import { knowRosa } from '../../core/user/testing';
import ProductFilterContainer from './ProductFilterContainer';

test('products are filtered by a chosen claim until it is removed', async () => {
  knowRosa();
  const store = await renderWithStore(
    <NavigationContainer>
      {screenWith(ProductFilterContainer, { navigation: {}, route: {} })}
    </NavigationContainer>,
  );
  expect(screen.getByText('Show all products')).toBeTruthy();
  await userEvent.press(screen.getByText('Nutrient Content'));
  await userEvent.press(screen.getByText('LOW SUGAR'));
  expect(store.getState().productFilter.nutrientContentFilters).toEqual(['Low Sugar']);
  await act(() => {
    store.dispatch(searchTermSubmitted('milk', 'productFilter'));
    store.dispatch(totalCountUpdated(250, 'productFilter'));
  });
  expect(screen.getByText('Show 250+ products')).toBeTruthy();
  await userEvent.press(screen.getByText('CLEAR'));
  expect(store.getState().productFilter.nutrientContentFilters).toEqual([]);
});
