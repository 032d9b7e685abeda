import { fireEvent, render, screen } from '@testing-library/react-native';
import { CollapsibleContent } from './CollapsibleContent';
import { FilterButton } from './FilterButton';
import { QuantityShortcuts } from './QuantityShortcuts';
import { renderWithStore } from './testing';

test.each([
  [1, '⅓', 1.33],
  [1.33, '⅔', 2],
  ['', '¾', 0.75],
  [0.25, '⅔', 1],
  ['2.5', '½', 3],
])('%p packages and %s', async (quantity, glyph, sum) => {
  const onChangeQuantity = jest.fn();
  await renderWithStore(
    <QuantityShortcuts enabled onChangeQuantity={onChangeQuantity} quantity={quantity} />,
  );
  await fireEvent.press(screen.getByText(glyph));
  expect(onChangeQuantity).toHaveBeenCalledWith(sum);
});

test('a chip that needn’t be drawn again still does what its caller asks now', async () => {
  const before = jest.fn();
  const now = jest.fn();
  const { rerender } = await render(
    <FilterButton item={['Peanuts', 7]} prefix="NO " updateFunction={before} />,
  );
  await rerender(<FilterButton item={['Peanuts', 7]} prefix="NO " updateFunction={now} />);
  await fireEvent.press(screen.getByText('NO PEANUTS'));
  expect(before).not.toHaveBeenCalled();
  expect(now).toHaveBeenCalledWith(7);
});

test('a closed section shows what there is now', async () => {
  const { rerender } = await render(<CollapsibleContent badgeCount={2} title="In your cart" />);
  await rerender(<CollapsibleContent badgeCount={3} title="In your cart" />);
  expect(screen.getByText('3')).toBeTruthy();
});
