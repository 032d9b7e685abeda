import { updateUnsent, withOwnWork } from './unsentRecords';

test.each([
  ['a phone has no other tabs', null],
  ['the record is unreadable', '{"unsent":'],
])('everything unsent is stored again: %s', (_, record) => {
  const before = { unsent: { soup: 'Salty' } };
  const now = { unsent: { soup: 'Salty', bread: 'Warm' } };
  expect(JSON.parse(updateUnsent(record, before, now))).toEqual(now);
});

test('a text is still there when its part of the application loads later than the storage is read', () => {
  const stored = { unsent: { soup: { text: 'Salty' } } };
  expect(withOwnWork(stored, {}, {})).toEqual(stored);
});
