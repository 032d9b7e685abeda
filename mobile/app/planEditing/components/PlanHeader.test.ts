import { formatDateRange, getCurrentDay } from './PlanHeader';

test.each([
  ['the first day', '2026-12-24', 1],
  ['the third day', '2026-12-26', 3],
  ['after its last day', '2027-01-01', 9],
  ['the day before', '2026-12-23', undefined],
])('%s', (_, today, day) => {
  expect(getCurrentDay({ startedFollowingAt: '2026-12-24' }, today)).toBe(day);
  const startedEarly = { startedFollowingAt: '2026-12-16', planningToStartAt: '2026-12-24' };
  expect(getCurrentDay(startedEarly, today)).toBe(day);
});

test.each([
  ['2027-03-01', 'MARCH 1 - 8'],
  ['2026-12-25', 'DECEMBER 25 - JANUARY 1'],
  [null, ''],
])('a week from %s', (planningToStartAt, text) => {
  expect(formatDateRange({ planningToStartAt, numberOfDays: 7 })).toBe(text);
});
