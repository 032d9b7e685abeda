import assert from 'node:assert/strict';
import { test } from 'node:test';
import { run } from '../core/database/database.ts';
import '../pantry/tables.ts';
import '../shopping/tables.ts';
import { createUser, userById } from './accounts.ts';
import { forgetLostGuests } from './lostGuests.ts';
import { newResetLink } from './resetLinks.ts';

test('guests are forgotten when they can’t come back, but nobody else', async () => {
  const guest = () => createUser({ isRegistered: 0 });
  const seen = (id: number, daysAgo: number) => {
    const at = Date.now() - daysAgo * 86_400_000;
    run`
      UPDATE users SET lastSeenAt = ${at}, dateJoined = ${new Date(at).toISOString()}
      WHERE id = ${id}`;
    return id;
  };
  seen(guest().id, 0);
  const lost = seen(guest().id, 62);
  const kept = [
    seen(guest().id, 60),
    seen(createUser({ email: 'seldom@a.example', isRegistered: 1 }).id, 500),
    seen(createUser({ socialNetwork: 'APPLE', socialId: 'seldom' }).id, 500),
  ];
  const declined = seen(guest().id, 500);
  newResetLink({ userId: declined, email: 'ida@a.example' });
  kept.push(declined);
  const host = guest();
  kept.push(host.id, seen(createUser({ householdId: host.householdId }).id, 500));
  await forgetLostGuests();
  assert.equal(userById(lost), undefined);
  for (const id of kept) assert.ok(userById(id), String(kept.indexOf(id)));
});
