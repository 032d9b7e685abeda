import { exactScale, scaledServings, scaleFor } from './scale';

test.each([
  ['4 of 3 servings', 1.33, 3, 4 / 3],
  ['1 of 8', 0.13, 8, 1 / 8],
  ['a factor that makes no whole servings', 1.5, 3, 1.5],
  ['unknown servings', 2, null, 2],
])('%s', (_, factor, servings, exact) => {
  expect(exactScale(factor, servings)).toBe(exact);
});

test.each([
  [4, 3],
  [1, 8],
  [5, null],
])('a recipe that is scaled to %s servings makes them', (wanted, own) => {
  expect(scaledServings(scaleFor(wanted, own), own)).toBe(wanted);
});
