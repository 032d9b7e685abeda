import assert from 'node:assert/strict';
import { mock, test } from 'node:test';
import {
  countChange,
  countSmallChange,
  currentNumber,
  hasChangedSince,
  keepNews,
  newsAfterAbsence,
  newsOf,
} from './changes.ts';

test('a device that was offline learns which areas have changed, also because a new day has begun', () => {
  // Food expires at midnight in UTC, which is in the afternoon there.
  process.env.TZ = 'America/Los_Angeles';
  mock.timers.enable({ apis: ['Date'], now: Date.parse('2024-03-05T23:59Z') });
  const pantryOf = (news: typeof newsOf) => news(1).changes.pantry;
  newsAfterAbsence(1);
  let answeredAt = currentNumber();
  countSmallChange(1, 'pantry');
  assert.ok(pantryOf(newsOf) <= answeredAt && pantryOf(newsAfterAbsence) > answeredAt);

  answeredAt = currentNumber();
  assert.ok(pantryOf(newsAfterAbsence) <= answeredAt);
  mock.timers.setTime(Date.parse('2024-03-06T00:01Z'));
  assert.ok(pantryOf(newsAfterAbsence) > answeredAt);
  assert.ok(newsAfterAbsence(1).changes.list <= answeredAt);
});

test('the change numbers of a household are kept when its id changes', () => {
  countChange(2, 'list');
  const seen = currentNumber();
  const before = newsOf(2);
  keepNews(2, 3);
  assert.deepEqual(newsOf(3), before);
  assert.equal(hasChangedSince(3, 'list', seen), false);
  countChange(3, 'list');
  assert.equal(hasChangedSince(3, 'list', seen), true);
});
