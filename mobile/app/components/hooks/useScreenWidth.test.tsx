import { act, screen as drawn, render } from '@testing-library/react-native';
import { Text } from 'react-native';
import { screen } from '../../platform/screen/screen';
import { pass } from '../testing';
import { Responsive } from './Responsive';
import {
  INITIAL_IS_WIDE_SCREEN,
  INITIAL_WIDTH,
  type ScreenWidth,
  useScreenWidth,
} from './useScreenWidth';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

let changed: () => void;
jest.spyOn(screen, 'onWindowChange').mockImplementation(listener => {
  changed = listener;
  return () => {};
});

const resize = (...widths: number[]) =>
  act(async () => {
    for (const width of widths) {
      jest.spyOn(screen, 'measureLayout').mockReturnValue({ width, height: 700, fullWidth: width });
      changed();
    }
  });

const draw = jest.fn();
const layout = (name: string) => (props: ScreenWidth) => {
  draw(name, props.currentScreenWidth);
  return <Text>{name}</Text>;
};
function LayoutOnly() {
  const { isWideScreen } = useScreenWidth(false);
  draw();
  return <Text>{isWideScreen ? 'wide' : 'narrow'}</Text>;
}

const layouts = { Short: layout('narrow'), Wide: layout('wide') };

test('the wide layout begins above 600, and of many quick changes only the first and the last are rendered', async () => {
  await render(<Responsive {...layouts} />);
  draw.mockClear();
  await resize(600);
  expect(drawn.getByText('narrow')).toBeTruthy();
  await pass(250);
  await resize(601, 640, 700, 740);
  expect(drawn.getByText('wide')).toBeTruthy();
  await pass(250);
  expect(draw.mock.calls).toEqual([
    ['narrow', 600],
    ['wide', 601],
    ['wide', 740],
  ]);
  expect([INITIAL_WIDTH, INITIAL_IS_WIDE_SCREEN]).toEqual([740, true]);
});

test('a change before the first component listens isn’t missed', async () => {
  jest.spyOn(screen, 'measureLayout').mockReturnValue({ width: 900, height: 700, fullWidth: 900 });
  await render(<Responsive {...layouts} />);
  expect(drawn.getByText('wide')).toBeTruthy();
  expect(INITIAL_WIDTH).toBe(900);
  await resize(740);
});

test('a component that only needs the layout isn’t rendered for other changes of the width', async () => {
  await render(<LayoutOnly />);
  draw.mockClear();
  await resize(650);
  await pass(250);
  expect(draw).not.toHaveBeenCalled();
  expect(INITIAL_WIDTH).toBe(740);
  await resize(500);
  expect(drawn.getByText('narrow')).toBeTruthy();
});
