import { all, call } from 'typed-redux-saga';
import { keyValueStorage } from '../../platform/storage/keyValueStorage';
import { LOGIN, SESSION_EXPIRED } from '../actions/actionTypes';
import { getToken } from '../storage/sessionToken';
import { appStore } from '../store/appStore';
import { STORED_FIELDS_READ } from '../store/storedSlices';
import { UNSENT_SLICES } from '../store/unsentRecords';
import { knownUser } from '../user/currentUser';
import { parseJwt } from '../utils/parseJwt';
import { onEach } from './onEach';

const UNSENT_WORK = 'UNSENT_WORK';

type Work = { userId: string; records: (readonly [slice: string, record: string | null])[] };

/** The cached user may be missing, because a page that closes can't always store the cache. */
const ownUserId = async () =>
  knownUser()?.id ?? (parseJwt((await getToken()) ?? '').sub as string | undefined);

/** Keeps the unsent work when the session expires, because signing out deletes it. */
async function keepUnsentWork() {
  // All reads begin at once, before signing out deletes the records.
  const reads = UNSENT_SLICES.map(
    async slice => [slice, await keyValueStorage.getItem(slice)] as const,
  );
  const userId = await ownUserId();
  if (!userId) return;
  const work: Work = { userId, records: await Promise.all(reads) };
  await keyValueStorage.setItem(UNSENT_WORK, JSON.stringify(work));
}

/** Restores this work if the same user signs in again. For another user, it is deleted. */
async function bringBackUnsentWork() {
  const text = await keyValueStorage.getItem(UNSENT_WORK);
  if (!text) return;
  await keyValueStorage.removeItem(UNSENT_WORK);
  const { userId, records }: Work = JSON.parse(text);
  if (userId !== (await ownUserId())) return;

  const restored: Record<string, unknown> = {};
  for (const [slice, record] of records) {
    if (!record) continue;
    // The slice of a feature that isn't open yet reads its record later.
    if (slice in appStore.getState()) restored[slice] = JSON.parse(record);
    else await keyValueStorage.setItem(slice, record);
  }
  appStore.dispatch({ type: STORED_FIELDS_READ, payload: restored });
}

export function* unsentWorkFlow() {
  yield* all([
    call(() => onEach(SESSION_EXPIRED, keepUnsentWork)),
    call(() => onEach(LOGIN, bringBackUnsentWork)),
  ]);
}
