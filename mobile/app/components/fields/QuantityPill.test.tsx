import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { beginPress, rememberPress } from '../../platform/controls/strayPresses';
import { QuantityPill } from './QuantityPill';
import { useQuantity } from './useQuantity';

function Removable({ onRemove }: { onRemove: () => void }) {
  const [stored, store] = useState(3);
  const { quantity, increase, decrease } = useQuantity({
    quantity: stored,
    steps: 'whole',
    onChange: store,
  });
  return (
    <QuantityPill
      onDecrease={quantity > 1 ? decrease : undefined}
      onIncrease={increase}
      onRemove={onRemove}
    >
      {quantity}
    </QuantityPill>
  );
}

test('a burst on the minus ends at one, and the bin in its place needs a press of its own', async () => {
  const onRemove = jest.fn();
  await render(<Removable onRemove={onRemove} />);
  const pressAt = async (time: number) => {
    beginPress(time);
    rememberPress(time + 60);
    await fireEvent.press(screen.getByLabelText(/Less|Remove/));
  };
  for (let time = 0; time < 4000; time += 400) await pressAt(time);
  expect(screen.getByText('1')).toBeTruthy();
  expect(onRemove).not.toHaveBeenCalled();
  await pressAt(5000);
  expect(onRemove).toHaveBeenCalledTimes(1);
});
