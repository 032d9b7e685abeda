import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { QuantityShortcuts } from '../fields/QuantityShortcuts';
import { CollapsibleContent } from '../lists/CollapsibleContent';
import { IngredientItem } from '../lists/IngredientItem';
import { SelectableListItem } from '../lists/SelectableListItem';
import { renderWithStore } from '../testing';
import { FilterButton } from './FilterButton';

test.each([
  [1, '⅓', 1.33],
  [1.33, '⅔', 2],
  ['', '¾', 0.75],
  [0.25, '⅔', 1],
  ['2.5', '½', 3],
  ['1/2', '½', 1],
  ['1 1/2', '¼', 1.75],
  ['1,5', '½', 2],
  [4.4, '½', 4.9],
])('%p packages and %s', async (quantity, glyph, sum) => {
  const onChangeQuantity = jest.fn();
  await renderWithStore(
    <QuantityShortcuts enabled onChangeQuantity={onChangeQuantity} quantity={quantity} />,
  );
  await fireEvent.press(screen.getByText(glyph));
  expect(onChangeQuantity).toHaveBeenCalledWith(sum);
});

const peanuts = { node: { name: 'peanuts' } };

test.each<[string, (tell: (value: unknown) => void) => ReactElement, string, unknown]>([
  [
    'A chip',
    tell => <FilterButton item={['Peanuts', 7]} prefix="NO " updateFunction={tell} />,
    'NO PEANUTS',
    7,
  ],
  [
    'A product',
    tell => <SelectableListItem item={7} name="Peanuts" onToggle={tell} />,
    'Peanuts',
    7,
  ],
  ['An ingredient', tell => <IngredientItem item={peanuts} onAdd={tell} />, 'Peanuts', peanuts],
])('%s that needn’t be drawn again does what its caller asks now', async (_, draw, text, value) => {
  const before = jest.fn();
  const now = jest.fn();
  const { rerender } = await render(draw(before));
  await rerender(draw(now));
  await fireEvent.press(screen.getByText(text));
  expect(before).not.toHaveBeenCalled();
  expect(now).toHaveBeenCalledWith(value);
});

test('a closed section shows its present content when it opens', async () => {
  const { rerender } = await render(<CollapsibleContent badgeCount={2} title="In your cart" />);
  await rerender(<CollapsibleContent badgeCount={3} title="In your cart" />);
  expect(screen.getByText('3')).toBeTruthy();
});
