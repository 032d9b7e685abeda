import { appStore, statePersistor } from '../core/store/appStore';
import { knownUser } from '../core/user/currentUser';
import { keyValueStorage } from '../platform/keyValueStorage';
import { getListChanges, type ListChange, madeListChange } from './listChanges';

const LIST_CHANGES_OF_LAST_SESSION = 'LIST_CHANGES_OF_LAST_SESSION';

type Record = { userId: string; unsent: readonly ListChange[] };

/** Keeps the unsent changes when a session expires, because signing out deletes them. */
export async function keepUnsentChanges() {
  const userId = knownUser()?.id;
  await statePersistor.whenRestored('listChanges');
  const { unsent } = getListChanges(appStore.getState());
  if (!userId || unsent.length === 0) return;
  const record: Record = { userId, unsent };
  await keyValueStorage.setItem(LIST_CHANGES_OF_LAST_SESSION, JSON.stringify(record));
}

/** Restores these changes if the same user signs in again. For another user, they are deleted. */
export async function bringBackUnsentChanges() {
  const text = await keyValueStorage.getItem(LIST_CHANGES_OF_LAST_SESSION);
  if (!text) return;
  await keyValueStorage.removeItem(LIST_CHANGES_OF_LAST_SESSION);
  const { userId, unsent }: Record = JSON.parse(text);
  if (userId !== knownUser()?.id) return;
  for (const change of unsent) appStore.dispatch(madeListChange(change));
}
