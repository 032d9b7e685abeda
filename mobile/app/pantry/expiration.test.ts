/*
 * Runs the date rules for food on fixed days: whether the usual days hold, which text a day gets
 * and how a new date moves the others.
 */
import { datesFollowing, getExpirationString, keepsAsUsual } from './expiration';

const chicken = { expirationName: 'chicken', expirationWarning: 1, expirationDate: 2 };

// The raw chicken has 29.5 hours, about 1.2 days, which is within one day of the usual 2. A
// missing date gives NaN, and no comparison with that holds.
test.each([
  ['raw chicken', '2024-03-03T00:00:00Z', true],
  ['canned chicken', '2024-11-26T00:00:00Z', false],
  ['chicken without a date', null, false],
])('%s: the usual days are only told where they hold', (_, expirationDate, holds) => {
  const purchase = { recordedAt: '2024-03-01T18:30:00Z', expirationDate };
  expect(keepsAsUsual(purchase, chicken)).toBe(holds);
});

// Months count from 0, so 2 is March. Both ends of March 6th give 3 days, because days are counted
// and not hours.
test.each([
  [new Date(2024, 2, 6, 0, 30), 'Expired 3 days ago*'],
  [new Date(2024, 2, 6, 23, 30), 'Expired 3 days ago*'],
  [new Date(2024, 2, 4, 20), 'Expired 1 day ago*'],
  [new Date(2024, 2, 3, 20), ''],
  [new Date(2024, 1, 29, 20), 'Expires within 3 days*'],
])('at %s, food of March 3rd: %s', (now, text) => {
  jest.useFakeTimers({ now });
  expect(getExpirationString('2024-03-03T00:00:00Z')).toBe(text);
  jest.useRealTimers();
});

test('without a date, nothing is said about it', () => {
  expect(getExpirationString(null)).toBe('');
});

test('another expiration date moves the warning along, and the dates in the freezer', () => {
  const milk = {
    expirationDate: '2027-01-04T00:00:00Z',
    expirationWarning: '2027-01-01T00:00:00Z',
    datesOnceMoved: { expirationDate: '2027-04-04T00:00:00Z' },
  };
  // Freezing gained 90 days, so February 10th becomes May 11th, and both warnings stay 3 days
  // ahead.
  expect(datesFollowing('2027-02-10T00:00:00Z', milk, false)).toEqual({
    expirationWarning: '2027-02-07T00:00:00Z',
    datesOnceMoved: {
      expirationDate: '2027-05-11T00:00:00Z',
      expirationWarning: '2027-05-08T00:00:00Z',
    },
  });
});
