import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { pass, renderWithStore } from '../testing';
import { RecipeParallaxScrollView } from './RecipeParallaxScrollView';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const urls = ['a', 'b', 'c'].map(name => `https://pictures.example/${name}.jpg`);
const shown = () => urls.indexOf(screen.getByTestId('cover').props.source[0].uri) + 1;

const open = (props: object = {}) =>
  renderWithStore(
    <RecipeParallaxScrollView
      getRef={() => {}}
      imageProps={{ testID: 'cover' }}
      imageUrls={urls}
      renderUpperImageContent={() => <Text>Pancakes</Text>}
      {...props}
    />,
  );

const at = (pageY: number) => ({ nativeEvent: { pageY } });

async function touch(label: string, { milliseconds = 50, travel = 0 }) {
  const area = screen.getByLabelText(label);
  await fireEvent(area, 'pressIn', at(100));
  await pass(milliseconds);
  await fireEvent(area, 'pressOut', at(100 + travel));
  await fireEvent(area, 'press', at(100 + travel));
}

const scrollTo = (y: number, height = 5000) =>
  fireEvent.scroll(screen.getByTestId('recipe'), {
    nativeEvent: { contentOffset: { x: 0, y }, contentSize: { width: 375, height } },
  });

test('the pictures change by themselves and when they are tapped', async () => {
  await open();
  expect(screen.getByText('Pancakes')).toBeTruthy();
  await pass(6000);
  expect(shown()).toBe(2);
  expect(screen.queryByText('Pancakes')).toBeNull();
  await touch('Previous picture', {});
  await touch('Previous picture', {});
  expect(shown()).toBe(3);
  await pass(5900);
  expect(shown()).toBe(3);
  await pass(100);
  expect(shown()).toBe(1);
});

test('the pictures also change by keys and by the press of a screen reader', async () => {
  await open();
  const next = screen.getByLabelText('Next picture');
  await fireEvent(next, 'pressIn', { nativeEvent: {} });
  await fireEvent(next, 'pressOut', {});
  await fireEvent(next, 'press', at(0));
  expect(shown()).toBe(2);
  await touch('Next picture', {});
  await pass(1000);
  await fireEvent(next, 'press', { nativeEvent: {} });
  expect(shown()).toBe(1);
});

test.each([
  ['a hold pauses, then half a period is left', { milliseconds: 400 }, [1, 2, 2, 3]],
  ['a scroll that began on the picture leaves it there', { travel: 30 }, [1, 1, 1, 1]],
])('%s', async (_, movement, seenEvery3Seconds) => {
  await open();
  await touch('Next picture', movement);
  const seen = [shown()];
  for (let round = 0; round < 3; round += 1) {
    await pass(3000);
    seen.push(shown());
  }
  expect(seen).toEqual(seenEvery3Seconds);
});

let keepOnly = (_: string[]) => {};

function EditedRecipe() {
  const [imageUrls, setImageUrls] = useState(urls);
  keepOnly = setImageUrls;
  return <RecipeParallaxScrollView imageProps={{ testID: 'cover' }} imageUrls={imageUrls} />;
}

test('when the picture on screen is deleted, the first one takes its place', async () => {
  await renderWithStore(<EditedRecipe />);
  await touch('Previous picture', {});
  expect(shown()).toBe(3);
  await act(async () => keepOnly([urls[0]]));
  expect(shown()).toBe(1);
});

test('the pictures don’t change while they are out of sight', async () => {
  await open();
  await scrollTo(5000);
  await pass(20000);
  expect(shown()).toBe(1);
  await scrollTo(0);
  await pass(3000);
  expect(shown()).toBe(2);
});

test('the next page is requested once for each length of the content', async () => {
  const onEndReached = jest.fn();
  await open({ onEndReached });
  await scrollTo(100);
  expect(onEndReached).toHaveBeenCalledTimes(0);
  await scrollTo(4500);
  await scrollTo(4600);
  expect(onEndReached).toHaveBeenCalledTimes(1);
  await scrollTo(8000, 8500);
  expect(onEndReached).toHaveBeenCalledTimes(2);
});
