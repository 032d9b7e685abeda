import { useQuery } from '@apollo/client/react';
import type { VariablesOf } from '../graphql/graphql';
import { useSend } from '../graphql/useSend';
import { withHook } from '../withHook';
import {
  APPLE_ADS_ATTRIBUTION_MUTATION,
  DELETE_ACCOUNT_MUTATION,
  DELIVERY_ADDRESSES_QUERY,
  DYNAMIC_LINK_CLICK_MUTATION,
  EMAIL_TAKEN_QUERY,
  GET_PROFILE_PICTURE_UPLOAD_URL_MUTATION,
  LOCATION_MUTATION,
  LOCATION_QUERY,
  NOTIFICATIONS_ENABLED_MUTATION,
  RECENT_RECIPE_FILTER_SEARCHES,
  RECENT_SEARCHES_QUERY,
  REGISTER_MUTATION,
  SET_PREFERRED_STORE_MUTATION,
  SOCIAL_PROFILE_QUERY,
  UPDATE_PROFILE_PICTURE_URL_MUTATION,
  USER_QUERY,
  USER_SETTING_MUTATION,
} from './userCatalog';

const useUser = () => ({ userQuery: useQuery(USER_QUERY) });
export type WithUserQuery = ReturnType<typeof useUser>;
export const withUserQuery = withHook(useUser);

const useLocation = (fetchPolicy?: 'cache-only' | 'network-only') => ({
  locationQuery: useQuery(LOCATION_QUERY, { fetchPolicy }),
});
export type WithLocationQuery = ReturnType<typeof useLocation>;
export const withLocationQuery = withHook(() => useLocation());
export const withLocationQueryCacheOnly = withHook(() => useLocation('cache-only'));
export const withLocationQueryNetworkOnly = withHook(() => useLocation('network-only'));

const useEmailTaken = ({ email }: VariablesOf<typeof EMAIL_TAKEN_QUERY>) => ({
  emailTakenQuery: useQuery(EMAIL_TAKEN_QUERY, { variables: { email } }),
});
export type WithEmailTakenQuery = ReturnType<typeof useEmailTaken>;
export const withEmailTakenQuery = withHook(useEmailTaken);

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

const useRecentSearches = ({ searchType }: VariablesOf<typeof RECENT_SEARCHES_QUERY>) => ({
  recentSearchesQuery: useQuery(RECENT_SEARCHES_QUERY, { variables: { searchType } }),
});
export type WithRecentSearchesQuery = ReturnType<typeof useRecentSearches>;
export const withRecentSearchesQuery = withHook(useRecentSearches);

const useRecentRecipeFilterSearches = () => ({
  recentRecipeFilterSearchesQuery: useQuery(RECENT_RECIPE_FILTER_SEARCHES),
});
export type WithRecentRecipeFilterSearches = ReturnType<typeof useRecentRecipeFilterSearches>;
export const withRecentRecipeFilterSearches = withHook(useRecentRecipeFilterSearches);

const useDeliveryAddresses = () => ({ deliveryAddressesQuery: useQuery(DELIVERY_ADDRESSES_QUERY) });
export type WithDeliveryAddressesQuery = ReturnType<typeof useDeliveryAddresses>;
export const withDeliveryAddressesQuery = withHook(useDeliveryAddresses);

const useChangeLocation = () => ({
  locationMutation: useSend(LOCATION_MUTATION, () => [{ query: LOCATION_QUERY }]),
});
export type WithLocationMutation = ReturnType<typeof useChangeLocation>;
export const withLocationMutation = withHook(useChangeLocation);

const useSetPreferredStore = () => ({ setPreferredStore: useSend(SET_PREFERRED_STORE_MUTATION) });
export type WithSetPreferredStoreMutation = ReturnType<typeof useSetPreferredStore>;
export const withSetPreferredStoreMutation = withHook(useSetPreferredStore);

const useRegister = () => ({ registerUser: useSend(REGISTER_MUTATION) });
export type WithRegisterMutation = ReturnType<typeof useRegister>;
export const withRegisterMutation = withHook(useRegister);

function useDeleteAccount() {
  const send = useSend(DELETE_ACCOUNT_MUTATION);
  return { deleteAccountMutation: () => send({}) };
}

export type WithDeleteAccountMutation = ReturnType<typeof useDeleteAccount>;
export const withDeleteAccountMutation = withHook(useDeleteAccount);

const useChangeSetting = () => ({
  userSettingMutation: useSend(USER_SETTING_MUTATION, () => [{ query: USER_QUERY }]),
});
export type WithUserSettingMutation = ReturnType<typeof useChangeSetting>;
export const withUserSettingMutation = withHook(useChangeSetting);

const useUpdateProfilePictureUrl = () => ({
  updateProfilePictureUrlMutation: useSend(UPDATE_PROFILE_PICTURE_URL_MUTATION, () => [
    { query: USER_QUERY },
  ]),
});
export type WithUpdateProfilePictureUrlMutation = ReturnType<typeof useUpdateProfilePictureUrl>;
export const withUpdateProfilePictureUrlMutation = withHook(useUpdateProfilePictureUrl);

function useGetProfilePictureUploadUrl() {
  const send = useSend(GET_PROFILE_PICTURE_UPLOAD_URL_MUTATION);
  return { getProfilePictureUploadUrlMutation: () => send({}) };
}

export type WithGetProfilePictureUploadUrlMutation = ReturnType<
  typeof useGetProfilePictureUploadUrl
>;
export const withGetProfilePictureUploadUrlMutation = withHook(useGetProfilePictureUploadUrl);

const useReportLinkClick = () => ({
  dynamicLinkClickMutation: useSend(DYNAMIC_LINK_CLICK_MUTATION),
});
export type WithDynamicLinkClickMutation = ReturnType<typeof useReportLinkClick>;
export const withDynamicLinkClickMutation = withHook(useReportLinkClick);

const useReportNotificationsEnabled = () => ({
  notificationsEnabledMutation: useSend(NOTIFICATIONS_ENABLED_MUTATION),
});
export type WithNotificationsEnabledMutation = ReturnType<typeof useReportNotificationsEnabled>;
export const withNotificationsEnabledMutation = withHook(useReportNotificationsEnabled);

const useReportAppleAdsAttribution = () => ({
  appleAdsAttributionMutation: useSend(APPLE_ADS_ATTRIBUTION_MUTATION),
});
export type WithAppleAdsAttributionMutation = ReturnType<typeof useReportAppleAdsAttribution>;
export const withAppleAdsAttributionMutation = withHook(useReportAppleAdsAttribution);
