import { act, renderHook } from '@testing-library/react-native';
import { useScrollsDown } from './useScrollsDown';

const mockOnFocus = jest.fn();
jest.mock('@react-navigation/native', () => ({ useFocusEffect: mockOnFocus }));

const scrolledTo = (y: number) =>
  ({
    nativeEvent: {
      contentOffset: { x: 0, y },
      contentSize: { height: 1200, width: 375 },
      layoutMeasurement: { height: 600, width: 375 },
    },
  }) as never;

test.each([
  ['reads on', [40], true],
  ['rests a finger on the list', [5, 9, 3], false],
  ['turns back', [300, 320, 290], false],
  ['only trembles on the way', [300, 292, 310], true],
  ['reaches the end, where the list bounces', [300, 700, 640, 600], false],
  ['pulls the list down at its beginning', [40, 0, -50, 0], false],
])('who %s', async (_, positions, scrollsDown) => {
  const { result } = await renderHook(useScrollsDown);
  for (const y of positions) await act(async () => result.current.onScroll(scrolledTo(y)));
  expect(result.current.scrollsDown).toBe(scrollsDown);
});

test('who comes back to the screen isn’t reading on', async () => {
  const { result } = await renderHook(useScrollsDown);
  await act(async () => result.current.onScroll(scrolledTo(40)));
  expect(result.current.scrollsDown).toBe(true);
  const [comeBack] = mockOnFocus.mock.lastCall ?? [];
  await act(async () => comeBack());
  expect(result.current.scrollsDown).toBe(false);
});
