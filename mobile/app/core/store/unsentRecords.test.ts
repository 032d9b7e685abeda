import { updateUnsent } from './unsentRecords';

test.each([
  ['a phone has no other tabs', null],
  ['the record is unreadable', '{"unsent":'],
])('everything unsent is stored again: %s', (_, record) => {
  const before = { unsent: { soup: 'Salty' } };
  const now = { unsent: { soup: 'Salty', bread: 'Warm' } };
  expect(JSON.parse(updateUnsent(record, before, now))).toEqual(now);
});
