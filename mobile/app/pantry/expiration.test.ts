import { keepsAsUsual } from './expiration';

const chicken = { expirationName: 'chicken', expirationWarning: 1, expirationDate: 2 };

test.each([
  ['raw chicken', '2024-03-03T00:00:00Z', true],
  ['canned chicken', '2024-11-26T00:00:00Z', false],
  ['chicken without a date', null, false],
])('%s: the usual days are only told where they hold', (_, expirationDate, holds) => {
  const purchase = { recordedAt: '2024-03-01T18:30:00Z', expirationDate };
  expect(keepsAsUsual(purchase, chicken)).toBe(holds);
});
