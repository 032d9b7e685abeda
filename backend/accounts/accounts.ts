import { randomUUID } from 'node:crypto';
import { everythingChanged } from '../core/changes/events.ts';
import { closeChannelsOfUser } from '../core/changes/openChannels.ts';
import {
  addRow,
  bestEffortWrite,
  changeRow,
  onceStored,
  one,
  run,
  transaction,
} from '../core/database/database.ts';
import { rowLoader } from '../core/database/loaders.ts';
import { withoutLimits } from '../core/database/rowLimits.ts';
import type { Value } from '../core/database/sql.ts';
import { MINUTE_MS } from '../core/dates/durations.ts';
import { timeZoneNamed } from '../core/dates/timeZones.ts';
import type { User } from '../core/graphql/context.ts';
import { removePicturesLeftBy } from '../core/web/unusedPictures.ts';
import { createHousehold, householdById, tidyHousehold } from './households.ts';
import { startOnboarding } from './onboardingSteps.ts';

export const userById = (id: number | null) => one<User>`SELECT * FROM users WHERE id = ${id}`;

/** For the fields of answers, which can contain hundreds of users. */
export const userOf = rowLoader<User>('users');

/**
 * Returns an address as it is stored. Mails to "nora@example.com." and to one with a Kelvin sign
 * arrive at the same mailbox, so neither may get a second account.
 */
export const storedAddress = (typed: string) => typed.trim().normalize('NFKC').replace(/\.$/, '');

const userWithAddress = (email: string) => one<User>`SELECT * FROM users WHERE email = ${email}`;

// Earlier versions stored addresses as they were typed.
export const userByEmail = (email: string) =>
  userWithAddress(email.trim()) ?? userWithAddress(storedAddress(email));

/** Mail servers don't accept longer addresses, and the pattern below is slow on very long texts. */
const LONGEST_ADDRESS = 254;

/**
 * Mail servers ignore brackets, quotation marks and invisible characters, so "<nora@…" would be Nora's
 * second account.
 */
const PART = '[^\\s@<>()[\\]\\\\,;:"\\p{C}]+';
const ADDRESS = new RegExp(`^${PART}@${PART}\\.${PART}$`, 'u');

export const isEmailAddress = (text: string) =>
  text.length <= LONGEST_ADDRESS && ADDRESS.test(text);

const LONGEST_TEXT = 100;
export const TEXT_TOO_LONG = 'Names and other texts can have up to 100 characters';

/** Limits what people write about themselves, because every member of their household loads it. */
export const isTooLong = (text?: string | null) => (text?.length ?? 0) > LONGEST_TEXT;

/** A new user gets a household of their own, unless they are created in an existing one. */
export function createUser(details: Partial<User>) {
  return transaction(() => {
    const householdId = details.householdId ?? createHousehold(details.lastName ?? '');
    const dateJoined = new Date().toISOString();
    const accountKey = randomUUID();
    const id = addRow('users', { ...details, householdId, dateJoined, accountKey });
    addRow('userSettings', { id });
    addRow('notificationPreferences', { id });
    startOnboarding(id);
    tidyHousehold(householdId);
    return userById(id) as User;
  });
}

export const changeUser = (id: number, changes: Record<string, Value>) =>
  changeRow('users', id, changes);

/** Ends every session of the user, except `keptSession`, and closes their open channels. */
export function endSessions(userId: number, keptSession?: string) {
  run`
    UPDATE users SET tokenVersion = tokenVersion + 1, keptSession = ${keptSession}
    WHERE id = ${userId}`;
  run`DELETE FROM devices WHERE userId = ${userId} AND session IS NOT ${keptSession}`;
  closeChannelsOfUser(userId);
}

export function deleteUser({ id, householdId }: User) {
  transaction(() => {
    // What they have made passes to somebody else who uses it.
    withoutLimits(() => run`DELETE FROM users WHERE id = ${id}`);
    tidyHousehold(householdId);
  });
  closeChannelsOfUser(id);
  onceStored(() => removePicturesLeftBy(id));
  if (householdById(householdId)) everythingChanged(householdId);
}

const PAUSE_BETWEEN_SESSIONS_MS = 30 * MINUTE_MS;
const WRITE_AT_MOST_EVERY_MS = MINUTE_MS;

/** A user who comes back after a pause begins a new session. */
export function countSession(user: User) {
  const now = Date.now();
  const pause = now - user.lastSeenAt;
  if (pause < WRITE_AT_MOST_EVERY_MS) return;
  if (pause > PAUSE_BETWEEN_SESSIONS_MS) user.sessionCount++;
  const { id, sessionCount } = user;
  bestEffortWrite(() => changeUser(id, { lastSeenAt: now, sessionCount }));
}

/** Follows the user's device to another time zone. Returns whether the user has travelled. */
export function noteTimeZone(user: User, reported?: string | null) {
  if (!reported || reported === user.timeZone || isTooLong(reported)) return false;
  const timeZone = timeZoneNamed(reported);
  if (!timeZone || timeZone === user.timeZone) return false;
  user.timeZone = timeZone;
  bestEffortWrite(() => changeUser(user.id, { timeZone }));
  return true;
}
