import { refetch } from '../graphql/refetchQuerySilent';
import { logError } from '../logging/log';
import { USER_QUERY } from './userCatalog';

export async function refetchUserQuerySilent() {
  try {
    return await refetch(USER_QUERY);
  } catch (error) {
    logError(error);
    return undefined;
  }
}
