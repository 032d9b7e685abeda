import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setTimeout as wait } from 'node:timers/promises';
import { addRow, count, transaction } from './database/database.ts';
import { workFor } from './presentWork.ts';
import { takeTurn } from './processes/turns.ts';
import './web/links.ts';

const links = () => count("FROM links WHERE code LIKE 'endless %'");

function endless() {
  for (let row = 0; ; row++) addRow('links', { code: `endless ${row}`, query: '' });
}

test('work without end is refused and taken back, and costs only those who have asked for it', async () => {
  const callerAddress = '198.51.100.1';
  const [greedy, accomplice, other] = [1, 2, 3].map(id => ({ user: { id }, callerAddress }));
  // The time also counts after a request has waited for something.
  const workEndlessly = () => wait(1).then(() => transaction(endless));
  const refused = [greedy, accomplice].map(caller =>
    assert.rejects(workFor(caller, workEndlessly), /too much at once/),
  );
  const answered = workFor(other, () => wait(1).then(links));
  await Promise.all(refused);
  assert.equal(await answered, 0);
  await assert.rejects(takeTurn(greedy), /busy with your earlier requests/);
  await takeTurn(other);
  // Their neighbours can still sign in.
  await takeTurn({ user: null, callerAddress });
});
