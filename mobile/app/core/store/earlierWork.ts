import { keyValueStorage } from '../../platform/storage/keyValueStorage';
import { parseUnsent, recordOf, UNSENT_SLICES, updateUnsent } from './unsentRecords';

/** Here, versions before 2027 stored the work of a user whose session had expired. */
const WORK_OF_EXPIRED_SESSION = 'UNSENT_WORK';

type ExpiredSession = { userId: string; records: [slice: string, record: string | null][] };

async function hand(slice: string, record: string | null, userId: string) {
  const work = parseUnsent(record);
  if (!work) return;
  const known = await keyValueStorage.getItem(recordOf(slice, userId));
  await keyValueStorage.setItem(recordOf(slice, userId), updateUnsent(known, {}, work));
}

/**
 * Versions before 2027 stored unsent work without the name of its user: it was that of whoever
 * was signed in. Without a user, it can't be sent any more. This file can go when none of
 * these versions is in use.
 */
export async function handOverEarlierWork(userId?: string | null) {
  const names = [...UNSENT_SLICES, WORK_OF_EXPIRED_SESSION];
  const records = await Promise.all(names.map(name => keyValueStorage.getItem(name)));
  for (const [place, record] of records.entries()) {
    if (!record) continue;
    if (names[place] === WORK_OF_EXPIRED_SESSION) {
      const expired: ExpiredSession = JSON.parse(record);
      for (const [slice, work] of expired.records) await hand(slice, work, expired.userId);
    } else if (userId) {
      await hand(names[place], record, userId);
    }
    await keyValueStorage.removeItem(names[place]);
  }
}
