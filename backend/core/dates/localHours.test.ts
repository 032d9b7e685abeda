import assert from 'node:assert/strict';
import { test } from 'node:test';
import { endOfNight, hoursBegun } from './localHours.ts';

const NEW_YORK = 'America/New_York';

const hoursOf = (timeZone: string, from: string, to: string) =>
  hoursBegun(timeZone, Date.parse(from), Date.parse(to)).map(
    ({ date, hour, at }) => `${date} ${hour} ${new Date(at).toISOString().slice(11, 16)}`,
  );

test('every hour of the wall clock begins once, also when the clocks change', () => {
  assert.deepEqual(hoursOf(NEW_YORK, '2027-03-14T05:30Z', '2027-03-14T08:00Z'), [
    '2027-03-14 1 06:00',
    '2027-03-14 2 07:00', // doesn't exist
    '2027-03-14 3 07:00',
    '2027-03-14 4 08:00',
  ]);
  assert.deepEqual(hoursOf(NEW_YORK, '2026-11-01T04:00Z', '2026-11-01T07:00Z'), [
    '2026-11-01 1 05:00', // comes again at 06:00
    '2026-11-01 2 07:00',
  ]);
  const year = hoursBegun(
    NEW_YORK,
    Date.parse('2026-01-01T05:00Z'),
    Date.parse('2027-01-01T05:00Z'),
  );
  assert.equal(new Set(year.map(({ date, hour }) => `${date} ${hour}`)).size, 365 * 24);
  assert.equal(year.length, 365 * 24);
});

for (const [timeZone, moment, end] of [
  [NEW_YORK, '2026-12-25T14:00Z', undefined],
  [NEW_YORK, '2026-12-26T01:59Z', undefined],
  [NEW_YORK, '2026-12-26T02:00Z', '2026-12-26T13:00Z'],
  [NEW_YORK, '2027-03-14T05:00Z', '2027-03-14T12:00Z'],
  ['Asia/Kathmandu', '2026-12-26T00:00Z', '2026-12-26T02:15Z'],
  [null, '2026-12-26T04:00Z', '2026-12-26T14:00Z'],
] as const) {
  test(`the night of ${timeZone} at ${moment} ends at ${end}`, () => {
    assert.equal(endOfNight(timeZone, Date.parse(moment)), end && Date.parse(end));
  });
}
