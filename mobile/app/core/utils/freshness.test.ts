import { getPurchaseExpirationStatusString, getTimeAgo } from './freshness';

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

test('what was bought last night is a day old this morning', () => {
  const lastNight = new Date(2026, 4, 20, 22).toISOString();
  jest.setSystemTime(new Date(2026, 4, 20, 23, 59));
  expect(getTimeAgo(lastNight).value).toBe(0);
  jest.setSystemTime(new Date(2026, 4, 21, 7));
  expect(getTimeAgo(lastNight).value).toBe(1);
});
