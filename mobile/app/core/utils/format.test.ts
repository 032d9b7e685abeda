import {
  dayHourFormat,
  formatAvailableQuantity,
  formatTimeFromSeconds,
  getDollars,
  getPurchaseExpirationStatusString,
  getTimeAgo,
  inDollars,
  numberWithCommas,
} from './format';

const NOW = new Date('2026-05-20T12:00:00Z');
const daysBefore = (days: number) => new Date(NOW.getTime() - days * 86_400_000).toISOString();
const YESTERDAY = daysBefore(1);
const TOMORROW = daysBefore(-1);

beforeEach(() => {
  jest.useFakeTimers({ now: NOW });
});
afterAll(() => {
  jest.useRealTimers();
});

test.each([
  ['frozen, though its date has passed', { frozen: true, expirationDate: YESTERDAY }, 'frozen'],
  ['past its date', { expirationDate: YESTERDAY, expirationWarning: YESTERDAY }, 'expired'],
  ['past its warning', { expirationDate: TOMORROW, expirationWarning: YESTERDAY }, 'warning'],
  ['fresh', { expirationDate: TOMORROW, expirationWarning: TOMORROW }, 'good'],
  ['without dates', { expirationDate: null }, 'good'],
  ['with an unreadable date', { expirationDate: 'soon' }, 'good'],
])('a purchase %s', (_, node, status) => {
  expect(getPurchaseExpirationStatusString({ node })).toBe(status);
});

test('food expires when the day of its date begins in the user’s time zone', () => {
  const node = { expirationDate: '2026-05-21T00:00:00Z' };
  jest.setSystemTime(new Date(2026, 4, 20, 23, 59));
  expect(getPurchaseExpirationStatusString({ node })).toBe('good');
  jest.setSystemTime(new Date(2026, 4, 21, 0, 1));
  expect(getPurchaseExpirationStatusString({ node })).toBe('expired');
});

test.each([
  [0, '0 DAYS OLD'],
  [1, '1 DAY OLD'],
  [6, '6 DAYS OLD'],
  [7, '1 WEEK OLD'],
  [11, '2 WEEKS OLD'],
  [29, '4 WEEKS OLD'],
  [30, '1 MONTH OLD'],
  [45, '2 MONTHS OLD'],
])('bought %d days ago: %s', (days, expected) => {
  const { value, text } = getTimeAgo(daysBefore(days));
  expect(`${value} ${text}`).toBe(expected);
});

test.each([
  [formatAvailableQuantity, 0, '0%'],
  [formatAvailableQuantity, 0.29, '29%'],
  [formatAvailableQuantity, 1.5, '1.5'],
  [formatTimeFromSeconds, undefined, ''],
  [formatTimeFromSeconds, 0, '0 min'],
  [formatTimeFromSeconds, 45, ''],
  [formatTimeFromSeconds, 1800, '30 min'],
  [formatTimeFromSeconds, 5400, '1 hr 30 min'],
  [formatTimeFromSeconds, 7200, '2 hr'],
  [formatTimeFromSeconds, 90_000, '25 hr'],
  [dayHourFormat, 9, '09:00 AM'],
  [dayHourFormat, 12, '12:00 AM'],
  [dayHourFormat, 13, '01:00 PM'],
  [dayHourFormat, 24, '12:00 PM'],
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
