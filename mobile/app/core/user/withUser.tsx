import type { VariablesOf } from '../graphql/graphql';
import { useQuery } from '../graphql/useQuery';
import { useSend } from '../graphql/useSend';
import { withHook } from '../withHook';
import {
  GET_PROFILE_PICTURE_UPLOAD_URL_MUTATION,
  SET_PREFERRED_STORE_MUTATION,
  SOCIAL_PROFILE_QUERY,
  UPDATE_PROFILE_PICTURE_URL_MUTATION,
  USER_QUERY,
  USER_SETTING_MUTATION,
} from './userCatalog';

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

export const withSetPreferredStoreMutation = withHook(() => ({
  setPreferredStore: useSend(SET_PREFERRED_STORE_MUTATION),
}));

export const withUserSettingMutation = withHook(() => ({
  userSettingMutation: useSend(USER_SETTING_MUTATION, () => [{ query: USER_QUERY }]),
}));

export const withUpdateProfilePictureUrlMutation = withHook(() => ({
  updateProfilePictureUrlMutation: useSend(UPDATE_PROFILE_PICTURE_URL_MUTATION, () => [
    { query: USER_QUERY },
  ]),
}));

export const withGetProfilePictureUploadUrlMutation = withHook(() => {
  const send = useSend(GET_PROFILE_PICTURE_UPLOAD_URL_MUTATION);
  return { getProfilePictureUploadUrlMutation: () => send({}) };
});
