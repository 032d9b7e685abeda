import type { User } from '../graphql/context.ts';
import {
  type ChangeTime,
  latestChangeTime,
  OLDEST_CHANGE_S,
  type TimeArguments,
} from './changeTimes.ts';

let latest = latestChangeTime();
/** How much the server's time is ahead of a clock that was set back. */
let ahead = 0;

/**
 * Returns the time by which changes are ordered. It never runs backwards: if the clock is set back,
 * even while the server is stopped, it continues from the latest time. Otherwise new changes would
 * seem older than those that are stored, and be ignored.
 */
export function serverTime() {
  const clock = Date.now();
  if (clock >= latest) ahead = 0;
  else if (clock + ahead < latest) ahead = latest - clock;
  latest = clock + ahead;
  return latest;
}

/**
 * Whether a change of the whole household was made before the user moved into it. Then it was meant
 * for the former one: another device of the user has been offline since.
 */
export const isForFormerHousehold = (
  { joinedHouseholdAt }: Pick<User, 'joinedHouseholdAt'>,
  { at }: ChangeTime,
) => joinedHouseholdAt !== null && at < joinedHouseholdAt;

/**
 * Whether a change was made in a household to which the user has moved later than this database
 * knows: it was restored from an earlier copy.
 */
export const isForForgottenHousehold = (
  { joinedHouseholdAt }: Pick<User, 'joinedHouseholdAt'>,
  memberSince = '',
) => memberSince > (joinedHouseholdAt ?? '');

/**
 * A device that hasn't heard of the user's move changes what it still shows: the former household. So
 * its changes count as made before the move.
 */
export function beforeUnknownMove(
  changeTime: ChangeTime,
  { joinedHouseholdAt }: Pick<User, 'joinedHouseholdAt'>,
  memberSince?: string,
): ChangeTime {
  const isUnknown = memberSince !== undefined && memberSince < (joinedHouseholdAt ?? '');
  if (!joinedHouseholdAt || !isUnknown || changeTime.at < joinedHouseholdAt) return changeTime;
  return { ...changeTime, at: new Date(Date.parse(joinedHouseholdAt) - 1).toISOString() };
}

export const timeOfChange = ({ madeSecondsAgo, deviceUuid }: TimeArguments = {}): ChangeTime => ({
  at: new Date(
    serverTime() - Math.min(Math.max(madeSecondsAgo ?? 0, 0), OLDEST_CHANGE_S) * 1000,
  ).toISOString(),
  device: deviceUuid ?? null,
});

/**
 * Returns when a device has seen what it changes. It may have read the data long before the user
 * changed them. Without such a time, this is the time of the change.
 */
export const timeSeen = (
  { changeTime }: { changeTime: ChangeTime },
  seenSecondsAgo?: number | null,
): ChangeTime =>
  seenSecondsAgo == null
    ? changeTime
    : { ...timeOfChange({ madeSecondsAgo: seenSecondsAgo }), device: changeTime.device };
