import { useQuery } from '@apollo/client/react';
import type { ComponentType } from 'react';
import type { VariablesOf } from '../graphql/graphql';
import { useSend } from '../graphql/useSend';
import {
  APPLE_ADS_ATTRIBUTION_MUTATION,
  DELETE_ACCOUNT_MUTATION,
  DELIVERY_ADDRESSES_QUERY,
  DYNAMIC_LINK_CLICK_MUTATION,
  EMAIL_TAKEN_QUERY,
  GET_PROFILE_PICTURE_UPLOAD_URL_MUTATION,
  LIKE_UNLIKE_RATING_MUTATION,
  LOCATION_MUTATION,
  LOCATION_QUERY,
  NOTIFICATIONS_ENABLED_MUTATION,
  RATING_MUTATION,
  RECENT_RECIPE_FILTER_SEARCHES,
  RECENT_SEARCHES_QUERY,
  REGISTER_MUTATION,
  SET_PREFERRED_STORE_MUTATION,
  SOCIAL_PROFILE_QUERY,
  UPDATE_PROFILE_PICTURE_URL_MUTATION,
  USER_QUERY,
  USER_REVIEW_QUERY,
  USER_REVIEWS_QUERY,
  USER_SETTING_MUTATION,
} from './userCatalog';

const useUser = () => useQuery(USER_QUERY);

export type WithUserQuery = { userQuery: ReturnType<typeof useUser> };

export function withUserQuery<Props extends WithUserQuery>(Screen: ComponentType<Props>) {
  return function UserData(props: Omit<Props, keyof WithUserQuery>) {
    return <Screen {...(props as Props)} userQuery={useUser()} />;
  };
}

const useLocation = (fetchPolicy?: 'cache-only' | 'network-only') =>
  useQuery(LOCATION_QUERY, { fetchPolicy });

export type WithLocationQuery = { locationQuery: ReturnType<typeof useLocation> };

const getWithLocationQuery =
  (fetchPolicy?: 'cache-only' | 'network-only') =>
  <Props extends WithLocationQuery>(Screen: ComponentType<Props>) =>
    function LocationData(props: Omit<Props, keyof WithLocationQuery>) {
      return <Screen {...(props as Props)} locationQuery={useLocation(fetchPolicy)} />;
    };

export const withLocationQuery = getWithLocationQuery();
export const withLocationQueryCacheOnly = getWithLocationQuery('cache-only');
export const withLocationQueryNetworkOnly = getWithLocationQuery('network-only');

const useEmailTaken = ({ email }: VariablesOf<typeof EMAIL_TAKEN_QUERY>) =>
  useQuery(EMAIL_TAKEN_QUERY, { variables: { email } });

export type WithEmailTakenQuery = { emailTakenQuery: ReturnType<typeof useEmailTaken> };

export function withEmailTakenQuery<
  Props extends WithEmailTakenQuery & VariablesOf<typeof EMAIL_TAKEN_QUERY>,
>(Screen: ComponentType<Props>) {
  return function EmailTakenData(
    props: Omit<Props, keyof WithEmailTakenQuery> & VariablesOf<typeof EMAIL_TAKEN_QUERY>,
  ) {
    return <Screen {...(props as Props)} emailTakenQuery={useEmailTaken(props)} />;
  };
}

function useSocialProfile(socialProfileUserId?: string | null) {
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

export function withSocialProfileQuery<
  Props extends WithSocialProfileQuery & VariablesOf<typeof SOCIAL_PROFILE_QUERY>,
>(Screen: ComponentType<Props>) {
  return function SocialProfileData(
    props: Omit<Props, keyof WithSocialProfileQuery> & VariablesOf<typeof SOCIAL_PROFILE_QUERY>,
  ) {
    const profile = useSocialProfile(props.socialProfileUserId);
    return <Screen {...(props as Props)} {...profile} />;
  };
}

const useRecentSearches = ({ searchType }: VariablesOf<typeof RECENT_SEARCHES_QUERY>) =>
  useQuery(RECENT_SEARCHES_QUERY, { variables: { searchType } });

export type WithRecentSearchesQuery = { recentSearchesQuery: ReturnType<typeof useRecentSearches> };

export function withRecentSearchesQuery<
  Props extends WithRecentSearchesQuery & VariablesOf<typeof RECENT_SEARCHES_QUERY>,
>(Screen: ComponentType<Props>) {
  return function RecentSearchesData(
    props: Omit<Props, keyof WithRecentSearchesQuery> & VariablesOf<typeof RECENT_SEARCHES_QUERY>,
  ) {
    return <Screen {...(props as Props)} recentSearchesQuery={useRecentSearches(props)} />;
  };
}

const useRecentRecipeFilterSearches = () => useQuery(RECENT_RECIPE_FILTER_SEARCHES);

export type WithRecentRecipeFilterSearches = {
  recentRecipeFilterSearchesQuery: ReturnType<typeof useRecentRecipeFilterSearches>;
};

export function withRecentRecipeFilterSearches<Props extends WithRecentRecipeFilterSearches>(
  Screen: ComponentType<Props>,
) {
  return function RecentRecipeFilterSearchesData(
    props: Omit<Props, keyof WithRecentRecipeFilterSearches>,
  ) {
    return (
      <Screen
        {...(props as Props)}
        recentRecipeFilterSearchesQuery={useRecentRecipeFilterSearches()}
      />
    );
  };
}

const useDeliveryAddresses = () => useQuery(DELIVERY_ADDRESSES_QUERY);

export type WithDeliveryAddressesQuery = {
  deliveryAddressesQuery: ReturnType<typeof useDeliveryAddresses>;
};

export function withDeliveryAddressesQuery<Props extends WithDeliveryAddressesQuery>(
  Screen: ComponentType<Props>,
) {
  return function DeliveryAddressesData(props: Omit<Props, keyof WithDeliveryAddressesQuery>) {
    return <Screen {...(props as Props)} deliveryAddressesQuery={useDeliveryAddresses()} />;
  };
}

const useUserReview = ({ planId, productId, recipeId }: VariablesOf<typeof USER_REVIEW_QUERY>) =>
  useQuery(USER_REVIEW_QUERY, { variables: { planId, productId, recipeId } });

export type WithUserReviewQuery = { userReviewQuery: ReturnType<typeof useUserReview> };

export function withUserReviewQuery<
  Props extends WithUserReviewQuery & VariablesOf<typeof USER_REVIEW_QUERY>,
>(Screen: ComponentType<Props>) {
  return function UserReviewData(
    props: Omit<Props, keyof WithUserReviewQuery> & VariablesOf<typeof USER_REVIEW_QUERY>,
  ) {
    return <Screen {...(props as Props)} userReviewQuery={useUserReview(props)} />;
  };
}

type UserReviewsProps = Omit<VariablesOf<typeof USER_REVIEWS_QUERY>, 'endCursor'>;

function useUserReviews({ planId, productId, recipeId, first }: UserReviewsProps) {
  const query = useQuery(USER_REVIEWS_QUERY, { variables: { planId, productId, recipeId, first } });
  const fetchMore = () =>
    query.fetchMore({
      variables: { endCursor: query.data?.userReviews?.pageInfo.endCursor },
      updateQuery: (known, { fetchMoreResult }) => {
        const nextPage = fetchMoreResult?.userReviews;
        if (!nextPage || !known.userReviews) return known;
        const edges = [...known.userReviews.edges, ...nextPage.edges];
        return {
          ...known,
          userReviews: { ...known.userReviews, edges, pageInfo: nextPage.pageInfo },
        };
      },
    });
  return { ...query, fetchMore };
}

export type WithUserReviewsQuery = { userReviewsQuery: ReturnType<typeof useUserReviews> };

export function withUserReviewsQuery<Props extends WithUserReviewsQuery & UserReviewsProps>(
  Screen: ComponentType<Props>,
) {
  return function UserReviewsData(
    props: Omit<Props, keyof WithUserReviewsQuery> & UserReviewsProps,
  ) {
    return <Screen {...(props as Props)} userReviewsQuery={useUserReviews(props)} />;
  };
}

const useChangeLocation = () => useSend(LOCATION_MUTATION, () => [{ query: LOCATION_QUERY }]);

export type WithLocationMutation = { locationMutation: ReturnType<typeof useChangeLocation> };

export function withLocationMutation<Props extends WithLocationMutation>(
  Screen: ComponentType<Props>,
) {
  return function ChangeLocation(props: Omit<Props, keyof WithLocationMutation>) {
    return <Screen {...(props as Props)} locationMutation={useChangeLocation()} />;
  };
}

const useRate = () =>
  useSend(RATING_MUTATION, ({ planId, productId, recipeId }) => [
    { query: USER_REVIEW_QUERY, variables: { planId, productId, recipeId } },
  ]);

export type WithRatingMutation = { ratingMutation: ReturnType<typeof useRate> };

export function withRatingMutation<Props extends WithRatingMutation>(Screen: ComponentType<Props>) {
  return function Rate(props: Omit<Props, keyof WithRatingMutation>) {
    return <Screen {...(props as Props)} ratingMutation={useRate()} />;
  };
}

const useLikeRating = () => useSend(LIKE_UNLIKE_RATING_MUTATION);

export type WithLikeUnlikeRatingMutation = {
  likeUnlikeRatingMutation: ReturnType<typeof useLikeRating>;
};

export function withLikeUnlikeRatingMutation<Props extends WithLikeUnlikeRatingMutation>(
  Screen: ComponentType<Props>,
) {
  return function LikeRating(props: Omit<Props, keyof WithLikeUnlikeRatingMutation>) {
    return <Screen {...(props as Props)} likeUnlikeRatingMutation={useLikeRating()} />;
  };
}

const useSetPreferredStore = () => useSend(SET_PREFERRED_STORE_MUTATION);

export type WithSetPreferredStoreMutation = {
  setPreferredStore: ReturnType<typeof useSetPreferredStore>;
};

export function withSetPreferredStoreMutation<Props extends WithSetPreferredStoreMutation>(
  Screen: ComponentType<Props>,
) {
  return function SetPreferredStore(props: Omit<Props, keyof WithSetPreferredStoreMutation>) {
    return <Screen {...(props as Props)} setPreferredStore={useSetPreferredStore()} />;
  };
}

const useRegister = () => useSend(REGISTER_MUTATION);

export type WithRegisterMutation = { registerUser: ReturnType<typeof useRegister> };

export function withRegisterMutation<Props extends WithRegisterMutation>(
  Screen: ComponentType<Props>,
) {
  return function Register(props: Omit<Props, keyof WithRegisterMutation>) {
    return <Screen {...(props as Props)} registerUser={useRegister()} />;
  };
}

function useDeleteAccount() {
  const send = useSend(DELETE_ACCOUNT_MUTATION);
  return () => send({});
}

export type WithDeleteAccountMutation = {
  deleteAccountMutation: ReturnType<typeof useDeleteAccount>;
};

export function withDeleteAccountMutation<Props extends WithDeleteAccountMutation>(
  Screen: ComponentType<Props>,
) {
  return function DeleteAccount(props: Omit<Props, keyof WithDeleteAccountMutation>) {
    return <Screen {...(props as Props)} deleteAccountMutation={useDeleteAccount()} />;
  };
}

const useChangeSetting = () => useSend(USER_SETTING_MUTATION, () => [{ query: USER_QUERY }]);

export type WithUserSettingMutation = { userSettingMutation: ReturnType<typeof useChangeSetting> };

export function withUserSettingMutation<Props extends WithUserSettingMutation>(
  Screen: ComponentType<Props>,
) {
  return function ChangeSetting(props: Omit<Props, keyof WithUserSettingMutation>) {
    return <Screen {...(props as Props)} userSettingMutation={useChangeSetting()} />;
  };
}

const useUpdateProfilePictureUrl = () =>
  useSend(UPDATE_PROFILE_PICTURE_URL_MUTATION, () => [{ query: USER_QUERY }]);

export type WithUpdateProfilePictureUrlMutation = {
  updateProfilePictureUrlMutation: ReturnType<typeof useUpdateProfilePictureUrl>;
};

export function withUpdateProfilePictureUrlMutation<
  Props extends WithUpdateProfilePictureUrlMutation,
>(Screen: ComponentType<Props>) {
  return function UpdateProfilePictureUrl(
    props: Omit<Props, keyof WithUpdateProfilePictureUrlMutation>,
  ) {
    return (
      <Screen
        {...(props as Props)}
        updateProfilePictureUrlMutation={useUpdateProfilePictureUrl()}
      />
    );
  };
}

function useGetProfilePictureUploadUrl() {
  const send = useSend(GET_PROFILE_PICTURE_UPLOAD_URL_MUTATION);
  return () => send({});
}

export type WithGetProfilePictureUploadUrlMutation = {
  getProfilePictureUploadUrlMutation: ReturnType<typeof useGetProfilePictureUploadUrl>;
};

export function withGetProfilePictureUploadUrlMutation<
  Props extends WithGetProfilePictureUploadUrlMutation,
>(Screen: ComponentType<Props>) {
  return function GetProfilePictureUploadUrl(
    props: Omit<Props, keyof WithGetProfilePictureUploadUrlMutation>,
  ) {
    return (
      <Screen
        {...(props as Props)}
        getProfilePictureUploadUrlMutation={useGetProfilePictureUploadUrl()}
      />
    );
  };
}

const useReportLinkClick = () => useSend(DYNAMIC_LINK_CLICK_MUTATION);

export type WithDynamicLinkClickMutation = {
  dynamicLinkClickMutation: ReturnType<typeof useReportLinkClick>;
};

export function withDynamicLinkClickMutation<Props extends WithDynamicLinkClickMutation>(
  Screen: ComponentType<Props>,
) {
  return function ReportLinkClick(props: Omit<Props, keyof WithDynamicLinkClickMutation>) {
    return <Screen {...(props as Props)} dynamicLinkClickMutation={useReportLinkClick()} />;
  };
}

const useReportNotificationsEnabled = () => useSend(NOTIFICATIONS_ENABLED_MUTATION);

export type WithNotificationsEnabledMutation = {
  notificationsEnabledMutation: ReturnType<typeof useReportNotificationsEnabled>;
};

export function withNotificationsEnabledMutation<Props extends WithNotificationsEnabledMutation>(
  Screen: ComponentType<Props>,
) {
  return function ReportNotificationsEnabled(
    props: Omit<Props, keyof WithNotificationsEnabledMutation>,
  ) {
    return (
      <Screen
        {...(props as Props)}
        notificationsEnabledMutation={useReportNotificationsEnabled()}
      />
    );
  };
}

const useReportAppleAdsAttribution = () => useSend(APPLE_ADS_ATTRIBUTION_MUTATION);

export type WithAppleAdsAttributionMutation = {
  appleAdsAttributionMutation: ReturnType<typeof useReportAppleAdsAttribution>;
};

export function withAppleAdsAttributionMutation<Props extends WithAppleAdsAttributionMutation>(
  Screen: ComponentType<Props>,
) {
  return function ReportAppleAdsAttribution(
    props: Omit<Props, keyof WithAppleAdsAttributionMutation>,
  ) {
    return (
      <Screen {...(props as Props)} appleAdsAttributionMutation={useReportAppleAdsAttribution()} />
    );
  };
}
