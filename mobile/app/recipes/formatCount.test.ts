import { formatCount } from './formatCount';

test.each([
  [12, '12'],
  [99_999, '99,999'],
  [100_000, '100.0k'],
  [123_456, '123.5k'],
  [999_999, '1.0m'],
  [2_500_000_000, '2.5b'],
])('%i likes read %s', (count, text) => {
  expect(formatCount(count)).toBe(text);
});
