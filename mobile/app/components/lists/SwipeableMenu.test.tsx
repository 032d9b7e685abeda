import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Animated, Text } from 'react-native';
import { SwipeableMenu } from './SwipeableMenu';

const spring = jest.spyOn(Animated, 'spring');
const restsAt = () => spring.mock.lastCall?.[1].toValue;

let time = 0;

/** Returns a touch that has moved from `before` to `now`, in React Native's form. */
function touch(now: number, before = now) {
  time += 16;
  const place = { currentPageX: now, previousPageX: before, currentPageY: 0, previousPageY: 0 };
  return {
    nativeEvent: { touches: [{}] },
    touchHistory: {
      indexOfSingleActiveTouch: 0,
      mostRecentTimeStamp: time,
      numberActiveTouches: 1,
      touchBank: [{ touchActive: true, currentTimeStamp: time, ...place }],
    },
  };
}

async function swipe(travel: number) {
  const { props } = screen.getByTestId('swiped-row');
  const claimedAt = Math.sign(travel) * Math.min(Math.abs(travel), 15);
  await act(async () => {
    props.onStartShouldSetResponderCapture(touch(0));
    props.onMoveShouldSetResponderCapture(touch(claimedAt, 0));
    if (!props.onMoveShouldSetResponder(touch(claimedAt))) return;
    props.onResponderGrant(touch(claimedAt));
    props.onResponderMove(touch(travel, claimedAt));
    props.onResponderRelease(touch(travel));
  });
}

beforeEach(() => spring.mockClear());

test.each([
  ['too short to be a swipe', false, [-14], undefined],
  ['a little short', false, [-41], 0],
  ['long enough', false, [-42], -120],
  ['for one button', true, [-42], -60],
  ['open, then to the right', false, [-60, 80], 0],
  ['open, then a little further', false, [-60, -30], 0],
  ['open, then again', false, [-60, -50], -120],
])('a swipe %s', async (_, moreButton, travels, place) => {
  await render(<SwipeableMenu moreButton={moreButton} name="Milk" />);
  for (const travel of travels) await swipe(travel);
  expect(restsAt()).toBe(place);
});

test('pressing a button closes the row first', async () => {
  const onDelete = jest.fn(() => expect(restsAt()).toBe(0));
  await render(
    <SwipeableMenu name="Milk" onButton2Pressed={onDelete}>
      <Text>Milk</Text>
    </SwipeableMenu>,
  );
  await swipe(-60);
  await fireEvent.press(screen.getByLabelText('Delete Milk'));
  expect(onDelete).toHaveBeenCalledTimes(1);
});
