import dayjs from '../core/utils/dayjs';
import { byMonth, calendarDay } from './invoiceDates';

// The tests run in a time zone seven hours behind UTC.
test.each([
  ['2026-03-12T05:00:00Z', 'Today'],
  ['2026-03-11T06:00:00Z', 'Yesterday'],
  ['2026-03-06T20:00:00Z', 'Last Friday'],
  ['2026-03-04T20:00:00Z', 'March 04, 2026'],
])('%s is %s', (date, day) => {
  expect(calendarDay(dayjs(date), '2026-03-11')).toBe(day);
});

test('each month is listed once, and invoices without a date are under the month of their import', () => {
  const invoice = (
    id: string,
    purchaseDate: string | null,
    recordedAt = '2026-03-01T20:00:00Z',
  ) => ({
    node: { id, purchaseDate, recordedAt },
  });
  const rows = byMonth([
    invoice('a', '2026-03-05T20:00:00Z'),
    invoice('b', null),
    invoice('c', '2026-03-01T06:00:00Z'),
    invoice('d', '2025-03-05T20:00:00Z'),
  ]);
  expect(rows.map(row => (row.type === 'month' ? row.title : row.edge.node.id))).toEqual([
    'March',
    'a',
    'b',
    'February',
    'c',
    'March',
    'd',
  ]);
});
