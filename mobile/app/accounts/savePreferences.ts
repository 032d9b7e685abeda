import { refetch } from '../core/graphql/refetchQuerySilent';
import { saveInOrder } from '../core/session/savesInOrder';
import { USER_QUERY } from '../core/user/userCatalog';

/**
 * Saves notification preferences after all earlier ones, and ends once the cached user shows them:
 * a switch is sent together with the other preferences, which must not be older ones.
 */
export const savePreferences = (save: () => Promise<unknown>) =>
  saveInOrder(['notification preferences'], async () => {
    await save();
    await refetch(USER_QUERY);
  });
