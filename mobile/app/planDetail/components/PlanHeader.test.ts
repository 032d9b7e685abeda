import { formatDateRange, getCurrentDay } from './PlanHeader';

beforeAll(() => jest.useFakeTimers());

test.each([
  ['the first day', '2026-12-24T09:00', 1],
  ['the last minute of the third day', '2026-12-26T23:59', 3],
  ['after its last day', '2027-01-01T00:00', 9],
  ['not yet begun where the user is', '2026-12-23T22:00', 1],
  ['two days before it begins', '2026-12-22T22:00', undefined],
])('%s', (_, now, day) => {
  jest.setSystemTime(new Date(now)); // In the user's own time zone.
  expect(getCurrentDay('2026-12-24')).toBe(day);
});

test.each([
  ['2027-03-01', 'MARCH 1 - 8'],
  ['2026-12-25', 'DECEMBER 25 - JANUARY 1'],
  [null, ''],
])('a week from %s', (planningToStartAt, text) => {
  expect(formatDateRange({ planningToStartAt, numberOfDays: 7 })).toBe(text);
});
