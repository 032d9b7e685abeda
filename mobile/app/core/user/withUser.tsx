import type { VariablesOf } from '../graphql/graphql';
import { useQuery } from '../graphql/useQuery';
import { withHook } from '../withHook';
import { SOCIAL_PROFILE_QUERY, USER_QUERY } from './userCatalog';

export const useUser = () => ({ userQuery: useQuery(USER_QUERY) });
export type WithUserQuery = ReturnType<typeof useUser>;
export const withUserQuery = withHook(useUser);

function useSocialProfile({ socialProfileUserId }: VariablesOf<typeof SOCIAL_PROFILE_QUERY>) {
  const { data, loading, error, refetch } = useQuery(SOCIAL_PROFILE_QUERY, {
    variables: { socialProfileUserId },
  });
  return {
    socialProfile: data?.socialProfile,
    loading,
    error,
    refetchSocialProfile: () => refetch(),
  };
}

export type WithSocialProfileQuery = ReturnType<typeof useSocialProfile>;
export const withSocialProfileQuery = withHook(useSocialProfile);
