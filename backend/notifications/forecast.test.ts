import assert from 'node:assert/strict';
import { execFile } from 'node:child_process';
import { test } from 'node:test';
import { promisify } from 'node:util';
import { changeUser, userById } from '../accounts/accounts.ts';
import { addRow, count, run } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { settings } from '../core/settings.ts';
import { forecast } from './forecast.ts';
import { queueNews } from './sendNews.ts';
import { at, nora, wantOnly } from './testing.ts';

test('the forecast names what really comes in the next week, and when', async () => {
  wantOnly(nora, {
    onboardingTipsEmailEnabled: 1,
    productUpdatesEmailEnabled: 1,
    scheduleMealPlanHour: 22,
  });
  run('DELETE FROM onboardingSteps WHERE userId = ?', nora.id);
  // At this hour of the day, each tip is due on two days, and only the first one counts.
  changeUser(nora.id, { dateJoined: '2027-03-01T02:00:00Z' });
  await at('2027-03-03T02:30Z');
  queueNews('In the evening\n\nNobody is woken for this.');
  const planned = forecast(userById(nora.id) as User).map(({ when }) => when);

  const sent: string[] = [];
  for (let hour = 1; hour <= 7 * 24; hour++) {
    const time = new Date(Date.UTC(2027, 2, 3, 2 + hour)).toISOString();
    const inNewYork = new Date(Date.UTC(2027, 2, 3, 2 + hour - 5)).toISOString();
    for (const _ of await at(time)) sent.push(inNewYork.slice(0, 16).replace('T', ' '));
  }
  assert.deepEqual(planned, sent);
  assert.equal(sent.length, 5);
});

test('a forecast leaves the photos that the server is reading alone', async () => {
  const waiting = { userId: nora.id, channel: 'receiptprogress', paths: '["/files/none"]' };
  addRow('photosToRead', waiting);
  const script = new URL('showForecast.ts', import.meta.url).pathname;
  const env = { ...process.env, NODE_TEST_CONTEXT: undefined, DATA_DIR: settings.dataDir };
  await promisify(execFile)(process.execPath, [script, 'nora@larderix.example'], { env });
  assert.equal(count('FROM photosToRead'), 1);
});
