import { getDollars, inDollars, numberWithCommas } from './numbers';

test.each([
  [numberWithCommas, null, '0'],
  [numberWithCommas, 999, '999'],
  [numberWithCommas, -1234567, '-1,234,567'],
  [inDollars, 1234567.5, '$1,234,567.50'],
  [inDollars, -12, '-$12.00'],
  [getDollars, 3.5, '$3.50'],
  [getDollars, '4.5', '$4.50'],
  [getDollars, 0.004, ''],
  [getDollars, -0.004, ''],
  [getDollars, undefined, ''],
  [getDollars, Number.NaN, ''],
])('%p of %p is %p', (format, value, text) => {
  expect((format as (value: unknown) => string)(value)).toBe(text);
});
