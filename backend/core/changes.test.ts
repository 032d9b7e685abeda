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

test('who comes back reads again what has changed, in part or by the passing of a night', () => {
  mock.timers.enable({ apis: ['Date'], now: new Date(2024, 2, 5, 12) });
  const pantryOf = (news: typeof newsOf) => news(1).changes.pantry;
  newsAfterAbsence(1);
  let answeredAt = currentNumber();
  countSmallChange(1, 'pantry');
  assert.ok(pantryOf(newsOf) <= answeredAt && pantryOf(newsAfterAbsence) > answeredAt);

  answeredAt = currentNumber();
  assert.ok(pantryOf(newsAfterAbsence) <= answeredAt);
  mock.timers.setTime(new Date(2024, 2, 6, 8).getTime());
  assert.ok(pantryOf(newsAfterAbsence) > answeredAt);
  assert.ok(newsAfterAbsence(1).changes.list <= answeredAt);
});

test('a household that gets another id stays the same for its devices', () => {
  countChange(2, 'list');
  const seen = currentNumber();
  const before = newsOf(2);
  keepNews(2, 3);
  assert.deepEqual(newsOf(3), before);
  assert.equal(hasChangedSince(3, 'list', seen), false);
  countChange(3, 'list');
  assert.equal(hasChangedSince(3, 'list', seen), true);
});
