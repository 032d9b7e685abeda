import { render, screen } from '@testing-library/react-native';
import { Animated } from 'react-native';
import { SelectionMark } from './SelectionMark';

test.each([
  ['of the same thing bounces', 'milk', 1],
  ['of another thing, for which a list reuses the row, stands still', 'eggs', 0],
])('a mark %s', async (_, next, bounces) => {
  const spring = jest.spyOn(Animated, 'spring').mockClear();
  const mark = (id: string, selected: boolean) => (
    <SelectionMark id={id} onPress={jest.fn()} selected={selected} />
  );
  await render(mark('milk', false));
  await screen.rerender(mark(next, true));
  expect(spring).toHaveBeenCalledTimes(bounces);
});
