import { FOLLOWS_AT_REST, useQuery } from '../data/read';
import { SOCIAL_PROFILE_QUERY, USER_QUERY } from './userCatalog';

/** Also contains totals of the pantry, so that it changes with every purchase. */
export const useUserQuery = () => useQuery(USER_QUERY, { context: FOLLOWS_AT_REST });

/** The signed-in user; undefined or null while unknown. */
export const useUser = () => useUserQuery().data?.me;

/** Reads what everybody may see of a user. Without an id, it is the signed-in user. */
export const useSocialProfile = (socialProfileUserId?: string) =>
  useQuery(SOCIAL_PROFILE_QUERY, { variables: { socialProfileUserId } });
