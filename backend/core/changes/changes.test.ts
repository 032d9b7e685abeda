import assert from 'node:assert/strict';
import { mock, test } from 'node:test';
import { scalar } from '../database/database.ts';
import {
  countChange,
  countSmallChange,
  currentNumber,
  type News,
  newsAfterAbsence,
  newsOf,
} from './changes.ts';

test('a device that was offline learns which areas have changed, also because a new day has begun', () => {
  const user = { id: 1, householdId: 1, timeZone: 'America/Los_Angeles' };
  mock.timers.enable({ apis: ['Date'], now: Date.parse('2024-03-06T07:59Z') });
  const pantryOf = ({ changes }: News) => changes.pantry;
  newsAfterAbsence(user);
  let answeredAt = currentNumber();
  countSmallChange(1, 'pantry');
  assert.ok(pantryOf(newsOf(1)) <= answeredAt && pantryOf(newsAfterAbsence(user)) > answeredAt);

  answeredAt = currentNumber();
  assert.ok(pantryOf(newsAfterAbsence(user)) <= answeredAt);
  mock.timers.setTime(Date.parse('2024-03-06T08:01Z'));
  assert.ok(pantryOf(newsAfterAbsence(user)) > answeredAt);
  assert.ok(newsAfterAbsence(user).changes.list <= answeredAt);
});

test('households that have ended are forgotten, and the others are not', () => {
  const household = scalar<number>('SELECT min(id) FROM households') as number;
  countChange(household, 'list');
  const news = newsOf(household);
  const [former, unknown] = [-1, -1_000_000].map(id => () => newsOf(id).changes.list);
  for (let id = 1; id <= 20_000; id++) countChange(-id, 'list');
  assert.equal(former(), unknown());
  assert.deepEqual(newsOf(household), news);
});
