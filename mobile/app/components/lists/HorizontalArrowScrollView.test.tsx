import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView } from 'react-native';
import { pass } from '../testing';
import { HorizontalArrowScrollView } from './HorizontalArrowScrollView';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const elements = ScrollView.prototype as unknown as { scrollTo: (place: { x: number }) => void };
const arrows = () => ['left', 'right'].filter(side => screen.queryByLabelText(`Scroll ${side}`));
const press = (side: string) => fireEvent.press(screen.getByLabelText(`Scroll ${side}`));

test('an arrow scrolls by half the width, and disappears at the end', async () => {
  const scrollTo = jest.spyOn(elements, 'scrollTo');
  await render(<HorizontalArrowScrollView />);
  await press('right');
  expect(scrollTo).not.toHaveBeenCalled();

  const row = screen.getByTestId('scrolled-row');
  await fireEvent(row, 'contentSizeChange', 1000, 40);
  await fireEvent(row, 'layout', { nativeEvent: { layout: { width: 300 } } });
  const places = () => scrollTo.mock.calls.map(([{ x }]) => x);
  for (const side of ['right', 'right', 'right', 'right']) await press(side);
  expect(places()).toEqual([150, 300, 450, 600]);
  expect(arrows()).toEqual(['left']);
  await press('left');
  expect(places().at(-1)).toBe(450);
  expect(arrows()).toEqual(['left', 'right']);

  await pass(1000);
  const scrollByHand = (x: number) =>
    fireEvent.scroll(row, { nativeEvent: { contentOffset: { x, y: 0 } } });
  await scrollByHand(650);
  expect(arrows()).toEqual(['left']);
  await scrollByHand(20);
  expect(arrows()).toEqual(['right']);
  await scrollByHand(400);
  await press('left');
  expect(places().at(-1)).toBe(250);
});

test('a row without anything to scroll has no arrows', async () => {
  await render(<HorizontalArrowScrollView />);
  const row = screen.getByTestId('scrolled-row');
  await fireEvent(row, 'layout', { nativeEvent: { layout: { width: 300 } } });
  await fireEvent(row, 'contentSizeChange', 380, 40);
  expect(arrows()).toEqual([]);
});

test('the arrow leads to the last item of a long row', async () => {
  const scrollTo = jest.spyOn(elements, 'scrollTo');
  await render(<HorizontalArrowScrollView />);
  const row = screen.getByTestId('scrolled-row');
  await fireEvent(row, 'contentSizeChange', 2000, 40);
  await fireEvent(row, 'layout', { nativeEvent: { layout: { width: 300 } } });
  while (arrows().includes('right')) await press('right');
  expect(scrollTo.mock.lastCall?.[0].x).toBe(1650);
});
