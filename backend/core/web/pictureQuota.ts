import { one, scalar } from '../database/database.ts';
import { picturesInUse } from '../database/pictureColumns.ts';
import { signatureOf } from '../database/secret.ts';
import { named, type Sql, sql } from '../database/sql.ts';
import { MEGABYTE } from '../diskSpace.ts';
import type { Context } from '../graphql/context.ts';
import { networkOf, regionOf } from '../limits/callerAddress.ts';
import { refuse } from '../refusals/errors.ts';

/** Nobody adds more to one recipe or product. */
const MOST_PICTURES = 30;

export function checkNumberOfPictures(pictures: readonly unknown[]) {
  if (pictures.length > MOST_PICTURES) refuse(`You can add up to ${MOST_PICTURES} pictures here`);
}

/** Enough for the pictures of 3,000 recipes, as they are kept. */
const MOST_BYTES_OF_HOUSEHOLD = 1000 * MEGABYTE;

const HOUSEHOLD_FULL =
  'Your household has no room for more pictures. Please delete some from your recipes first.';

const bytesOfHousehold = (userId: number) =>
  scalar<number | null>(
    `SELECT sum(bytes) AS bytes FROM uploads WHERE userId IN (
       SELECT id FROM users WHERE householdId = (SELECT householdId FROM users WHERE id = ?))`,
    userId,
  ) ?? 0;

type Quota = { owner: 'userId' | 'network'; mostPictures: number; mostBytes: number };

/**
 * What may be stored without being used yet. Somebody photographs thirty receipts in one evening,
 * and so does the rest of the family behind the same address.
 */
const OF_USER: Quota = { owner: 'userId', mostPictures: 60, mostBytes: 120 * MEGABYTE };
const OF_NETWORK: Quota = { owner: 'network', mostPictures: 200, mostBytes: 400 * MEGABYTE };

/** So much is left to each user, whatever others behind the same address have stored. */
const FEW: Quota = { owner: 'userId', mostPictures: 10, mostBytes: 20 * MEGABYTE };

/**
 * Who sends a picture. The network is only stored in a form from which nobody can learn the
 * address.
 */
export type Sender = { userId: number; network: string; region: string };

export const senderOf = (context: Context): Sender => ({
  userId: context.requireUser().id,
  network: signatureOf('network', networkOf(context.callerAddress)),
  region: signatureOf('network', regionOf(context.callerAddress)),
});

type Amount = { pictures: number; bytes: number };

export const NO_ROOM = 'There is no room for more pictures now. Please try again later.';

/** Returns whether so much more fits in. Pictures that are still expected count, too. */
function fits(
  { pictures = 0, bytes = 0 }: Partial<Amount>,
  sender: Sender,
  { owner, mostPictures, mostBytes }: Quota,
) {
  const isEnoughFor = (condition: Sql) => {
    const stored = one<Amount>`
      SELECT count(*) AS pictures, coalesce(sum(bytes), 0) AS bytes FROM uploads
      WHERE ${named(owner)} = ${sender[owner]}
        AND (contentType NOT NULL OR ticketExpiresAt > ${Date.now()}) AND ${condition}` as Amount;
    return stored.pictures + pictures <= mostPictures && stored.bytes + bytes <= mostBytes;
  };
  // Nearly everybody has less, even together with the pictures that are in use.
  return isEnoughFor(sql`TRUE`) || isEnoughFor(sql`'/files/' || name NOT IN (${picturesInUse()})`);
}

/** Returns why there is no room for more. */
export function whyNoRoom(sender: Sender, more: Partial<Amount>) {
  if (bytesOfHousehold(sender.userId) + (more.bytes ?? 0) >= MOST_BYTES_OF_HOUSEHOLD) {
    return HOUSEHOLD_FULL;
  }
  const isRoom =
    fits(more, sender, OF_USER) && (fits(more, sender, OF_NETWORK) || fits(more, sender, FEW));
  return isRoom ? undefined : NO_ROOM;
}
