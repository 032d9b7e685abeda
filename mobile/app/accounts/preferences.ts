import { saveInOrder } from '../core/session/savesInOrder';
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
