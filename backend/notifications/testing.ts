import { changeUser, userByEmail } from '../accounts/accounts.ts';
import { switchesOff } from '../accounts/userSettings.ts';
import { addRow, run } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { settings } from '../core/settings.ts';
import { address } from '../core/testing/testing.ts';
import { setClock } from '../messages/clock.ts';
import { keptInOutbox } from '../messages/outboxFolder.ts';
import { MAILS } from '../schema/words.ts';
import { wake } from './scheduler.ts';

settings.publicUrl = address;

export const nora = userByEmail('nora@larderix.example') as User;
export const sam = userByEmail('sam@larderix.example') as User;

/** Lets the time come, and returns what was sent and stored in the outbox. */
export async function at(time: string) {
  setClock(Date.parse(time));
  const before = keptInOutbox().length;
  await wake();
  return keptInOutbox().slice(before);
}

export const ALL_MAILS = Object.fromEntries(Object.keys(MAILS).map(name => [name, true]));

/** Switches on nothing but these. */
export function wantOnly(user: User, preferences: Record<string, string | number | boolean>) {
  run('DELETE FROM notificationPreferences WHERE id = ?', user.id);
  addRow('notificationPreferences', { id: user.id, ...switchesOff(), ...preferences });
}

run('DELETE FROM notificationPreferences');
// The seeded food expires in the weeks after today, which may be those of the tests.
run('UPDATE purchases SET expirationDate = NULL');
for (const user of [nora, sam]) {
  changeUser(user.id, { timeZone: 'America/New_York' });
  wantOnly(user, {});
}
