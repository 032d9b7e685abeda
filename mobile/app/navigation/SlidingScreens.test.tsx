import { render } from '@testing-library/react-native';
import { slideIn } from '../platform/screen/slideIn';
import { SlidingScreens } from './SlidingScreens';

jest.mock('../platform/screen/slideIn', () => ({ slideIn: jest.fn() }));

const LIST = { key: 'list' };
const PRODUCT = { key: 'product' };
const CART = { key: 'cart', params: { skipAnimation: true } };

const stackOf = (...routes: (typeof LIST)[]) => (
  <SlidingScreens state={{ index: routes.length - 1, routes }}>{null}</SlidingScreens>
);

test.each([
  ['opens', [LIST], [LIST, PRODUCT], ['right']],
  ['replaces another', [LIST, PRODUCT], [LIST, { key: 'recipe' }], ['right']],
  ['is returned to', [LIST, PRODUCT], [LIST], ['left']],
  ['gets other parameters', [LIST], [{ ...LIST }], []],
  ['opens without an animation', [LIST], [LIST, CART], []],
  ['lay below such a screen', [LIST, CART], [LIST], []],
])('a screen that %s', async (_, before, after, sides) => {
  jest.mocked(slideIn).mockClear();
  const { rerender } = await render(stackOf(...before));
  await rerender(stackOf(...after));
  expect(jest.mocked(slideIn).mock.calls.map(([, from]) => from)).toEqual(sides);
});
