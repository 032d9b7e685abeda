import { useState } from 'react';
import { saveInOrder } from '../core/session/savesInOrder';
import { showFailure } from '../core/toast/failures';
import { knownUser, refetchUserQuerySilent } from '../core/user/currentUser';
import type { CurrentUser } from '../core/user/userCatalog';

/** Sends a change. It receives the user, because some mutations need other preferences as well. */
type Send = (user?: CurrentUser | null) => Promise<unknown>;

/**
 * Sends a change after all earlier ones, and resolves after the user has been read again. Resolves
 * to undefined if the change was saved but the user could not be read.
 */
export const savePreference = (send: Send) =>
  saveInOrder(['preferences'], async () => {
    await send(knownUser());
    return refetchUserQuerySilent();
  });

/**
 * Returns a preference's value and the function that changes it. The new value is shown at once;
 * when saving fails, the stored value returns.
 */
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
