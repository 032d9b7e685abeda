import { useState } from 'react';
import { saveInOrder } from '../core/session/savesInOrder';
import { showFailure } from '../core/toast/failures';
import { knownUser, refetchUserQuerySilent } from '../core/user/currentUser';
import type { CurrentUser } from '../core/user/userCatalog';

/** Sends a change; some need others of the user's preferences beside it. */
type Send = (user?: CurrentUser | null) => Promise<unknown>;

/**
 * Sends the change after all earlier ones, and resolves once the cached user shows what is stored.
 * Returns nothing if the change was stored, but the user could not be read again.
 */
export const savePreference = (send: Send) =>
  saveInOrder(['preferences'], async () => {
    await send(knownUser());
    return refetchUserQuerySilent();
  });

/** A preference as its user sees it: what they chose until that is saved, then what is stored. */
export function usePreference<Value>(stored: Value) {
  const [chosen, setChosen] = useState<{ value: Value }>();
  const save = async (value: Value, send: Send) => {
    const choice = { value };
    const showStored = () => setChosen(latest => (latest === choice ? undefined : latest));
    setChosen(choice);
    try {
      if (await savePreference(send)) showStored();
    } catch (error) {
      showFailure(error);
      showStored();
    }
  };
  return [chosen ? chosen.value : stored, save] as const;
}
