import { fireEvent, render, screen } from '@testing-library/react-native';
import { QuantityAnswer } from './QuantityAnswer';

test.each([
  [3, [4]],
  [6, []],
])('“+” after %d of at most 4 people', async (quantity, chosen) => {
  const choose = jest.fn();
  await render(
    <QuantityAnswer answer="Adults" maxQuantity={4} quantity={quantity} setQuantity={choose} />,
  );
  await fireEvent.press(screen.getByLabelText('More Adults'));
  expect(choose.mock.calls.map(([count]) => count)).toEqual(chosen);
});
