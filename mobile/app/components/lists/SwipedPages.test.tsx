import { act, render } from '@testing-library/react-native';
import { Text } from 'react-native';
import { GestureHandlerRootView, State } from 'react-native-gesture-handler';
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils';
import SwipedPages from './SwipedPages';

beforeEach(() => {
  jest.useFakeTimers();
});
afterEach(() => {
  jest.useRealTimers();
});

test.each([
  ['more than half a page', -250, 1],
  ['less than half a page', -150, 0],
  ['backwards beyond the first page', 250, 2],
])('a finger that rests before it is lifted, after %s', async (_, translationX, index) => {
  const onChange = jest.fn();
  await render(
    <GestureHandlerRootView>
      <SwipedPages
        items={['one', 'two', 'three']}
        loop
        onChange={onChange}
        renderPage={({ item }) => <Text>{item as string}</Text>}
        width={375}
      />
    </GestureHandlerRootView>,
  );
  await act(async () => {
    jest.advanceTimersByTime(100);
    fireGestureHandler(getByGestureTestId('rnrc-gesture-handler'), [
      { state: State.BEGAN },
      { state: State.ACTIVE, translationX: 0, velocityX: 0 },
      { state: State.ACTIVE, translationX: translationX / 2, velocityX: 0 },
      { state: State.ACTIVE, translationX, velocityX: 0 },
      { state: State.END, translationX, velocityX: 0 },
    ]);
  });
  await act(async () => jest.advanceTimersByTime(2000));
  expect(onChange.mock.calls).toEqual([[index]]);
});
