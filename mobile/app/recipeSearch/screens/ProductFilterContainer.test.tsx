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
  const chosen = () => store.getState().productFilter.nutrientContentFilters;
  expect(chosen()).toEqual(['Low Sugar']);
  expect(screen.queryByText(/PRODUCT/)).toBeNull();
  await act(() => store.dispatch(searchTermSubmitted('milk', 'productFilter')));
  for (const [count, words] of [
    [1, '1 product'],
    [249, '249 products'],
    [250, '250+ products'],
    [1234, '1,234 products'],
  ] as const) {
    await act(() => store.dispatch(totalCountUpdated(count, 'productFilter')));
    screen.getByText(words.toUpperCase());
    screen.getByText(`Show ${words}`);
  }
  await userEvent.press(screen.getByLabelText('Remove LOW SUGAR'));
  expect(chosen()).toEqual([]);
  await userEvent.press(screen.getByText('LOW SUGAR'));
  await userEvent.press(screen.getByText('CLEAR'));
  expect(chosen()).toEqual([]);
});
