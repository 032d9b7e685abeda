import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { useQuantity } from './useQuantity';

const onChange = jest.fn();

/** The stored quantity arrives late, and the list may show another product in the same row. */
function Row() {
  const [stored, setStored] = useState({ id: 'milk', quantity: 1 });
  const { quantity, increase, decrease } = useQuantity({ ...stored, steps: 'whole', onChange });
  const texts = {
    more: increase,
    less: decrease,
    // Both come before the first one is drawn.
    twice: () => {
      increase();
      increase();
    },
    savedFirst: () => setStored({ id: 'milk', quantity: 2 }),
    saved: () => setStored({ id: 'milk', quantity: 3 }),
    refused: () => setStored({ id: 'milk', quantity: 1 }),
    scroll: () => setStored({ id: 'eggs', quantity: 1 }),
  };
  return (
    <>
      <Text testID="quantity">{quantity}</Text>
      {Object.entries(texts).map(([name, onPress]) => (
        <Text key={name} onPress={onPress}>
          {name}
        </Text>
      ))}
    </>
  );
}

test.each([
  [['more', 'more'], 3],
  [['more', 'more', 'less'], 2],
  [['twice'], 3],
  [['more', 'more', 'savedFirst'], 3],
  [['more', 'more', 'savedFirst', 'more'], 4],
  [['more', 'saved'], 3],
  [['more', 'more', 'saved', 'refused'], 1],
  [['more', 'scroll'], 1],
])('after %j the row shows %d', async (presses, expected) => {
  await render(<Row />);
  for (const name of presses) await fireEvent.press(screen.getByText(name));
  expect(screen.getByTestId('quantity').props.children).toBe(expected);
});

test('each press tells the new quantity and the one that the user saw', async () => {
  await render(<Row />);
  await fireEvent.press(screen.getByText('more'));
  await fireEvent.press(screen.getByText('more'));
  expect(onChange.mock.calls.slice(-2)).toEqual([
    [2, 1],
    [3, 2],
  ]);
});
