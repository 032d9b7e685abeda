import { useState } from 'react';
import { refetch } from '../core/graphql/refetchQuerySilent';
import { saveInOrder } from '../core/session/savesInOrder';
import { showFailure } from '../core/toast/failures';
import { knownUser } from '../core/user/currentUser';
import { type CurrentUser, USER_QUERY } from '../core/user/userCatalog';

/** Sends a change; some need others of the user's preferences beside it. */
type Send = (user?: CurrentUser | null) => Promise<unknown>;

/** Sends after all earlier changes, and ends once the cached user shows what is stored. */
export const savePreference = (send: Send) =>
  saveInOrder(['preferences'], async () => {
    await send(knownUser());
    await refetch(USER_QUERY);
  });

/** A preference as its user sees it: what they chose until that is saved, then what is stored. */
export function usePreference<Value>(stored: Value) {
  const [chosen, setChosen] = useState<{ value: Value }>();
  const save = async (value: Value, send: Send) => {
    const choice = { value };
    setChosen(choice);
    try {
      await savePreference(send);
    } catch (error) {
      showFailure(error);
    }
    setChosen(latest => (latest === choice ? undefined : latest));
  };
  return [chosen ? chosen.value : stored, save] as const;
}
