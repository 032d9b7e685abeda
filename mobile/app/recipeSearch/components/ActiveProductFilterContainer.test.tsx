/*
 * Checks the strip of product filters against a real store: actions add a filter and change the
 * count, and a press on the cross removes the filter.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { act } from 'react';
import { renderWithStore } from '../../components/testing';
import { allergenFilterAdded } from '../../core/actions/productFilterActions';
import { totalCountUpdated } from '../../core/actions/recipeFilterActions';
import { ActiveProductFilterContainer } from './ActiveProductFilterContainer';

test('shows the filters with the number of matches until the last one is removed', async () => {
  const store = await renderWithStore(<ActiveProductFilterContainer />);
  expect(screen.queryByText(/PRODUCT/)).toBeNull();
  await act(() => store.dispatch(allergenFilterAdded('Tree Nuts', 'productFilter')));
  // The texts are compared whole, so "1 PRODUCTS" would fail. A count of exactly 250 is expected
  // with a plus, while 1234 is expected in full with a comma.
  for (const [count, words] of [
    [1, '1 PRODUCT'],
    [249, '249 PRODUCTS'],
    [250, '250+ PRODUCTS'],
    [1234, '1,234 PRODUCTS'],
  ] as const) {
    await act(() => store.dispatch(totalCountUpdated(count, 'productFilter')));
    screen.getByText(words);
  }
  await fireEvent.press(screen.getByLabelText('Remove NO TREE NUTS'));
  expect(screen.queryByText(/PRODUCTS/)).toBeNull();
});
