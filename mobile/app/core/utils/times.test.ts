import { dayHourFormat, formatTimeFromSeconds } from './times';

test.each([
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
])('%p of %p is %p', (format, value, text) => {
  expect((format as (value: unknown) => string)(value)).toBe(text);
});
