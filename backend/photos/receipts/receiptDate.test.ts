import assert from 'node:assert/strict';
import { test } from 'node:test';
import { dateOn } from './receiptDate.ts';

test('a date is read even if the space before the time wasn’t seen', () => {
  assert.equal(dateOn(['12/25/202509:15 AM']), '2025-12-25');
});
