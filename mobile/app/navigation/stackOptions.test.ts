import { PLATFORM_STYLES } from '../platform/screen/platformStyles';
import { customNavigationOptions } from './stackOptions';

jest.mock('../platform/screen/platformStyles', () => ({
  PLATFORM_STYLES: { hasOwnCardTransitions: true },
}));

const zoom = { measures: { zoomInTransition: true } };

// Returns the animations for opening and closing; undefined when the navigator's default is used.
const transition = (name: string, params?: object) => {
  const { transitionSpec } = customNavigationOptions({ route: { name, params } });
  return transitionSpec && `${transitionSpec.open.animation}, ${transitionSpec.close.animation}`;
};

test.each([
  ['RecipeContainer', zoom, 'spring, timing', undefined],
  ['RecipeContainer', undefined, 'timing, spring', undefined],
  ['CreateRecipeNameContainer', undefined, 'timing, spring', undefined],
  ['About', { skipOpenAnimation: true }, 'timing, spring', undefined],
  ['About', { skipAnimation: true }, 'timing, timing', 'timing, timing'],
  ['About', { skipAnimation: 'true' }, undefined, undefined],
])('%s with %p', (name, params, onIos, elsewhere) => {
  expect(transition(name, params)).toBe(onIos);
  jest.replaceProperty(PLATFORM_STYLES, 'hasOwnCardTransitions', false as never);
  expect(transition(name, params)).toBe(elsewhere);
  jest.restoreAllMocks();
});
