import type { ApolloClient } from '@apollo/client';
import { graphql, type VariablesOf } from '../graphql/graphql';
import { useSend } from '../graphql/useSend';
import { withHook } from '../withHook';
import { SOCIAL_PROFILE_QUERY, USER_QUERY } from './userCatalog';

export const UPDATE_USER_MUTATION = graphql(`
  mutation updateUserMutation($input: UpdateUserInput!) {
    updateUser(input: $input) {
      ok
      message
      result {
        email
        firstName
        lastName
        profileBio
        phoneNumber
      }
    }
  }
`);

export const UPDATE_NOTIFICATION_PREFERENCES_MUTATION = graphql(`
  mutation updateNotificationPreferencesMutation(
    $newPurchasesEnabled: Boolean
    $expiringPurchases: Boolean
    $newPurchasesEmailEnabled: Boolean
    $dinnerNowWeekdays: [Int]
    $scheduleMealPlanDayOfWeek: Int
    $scheduleMealPlanHour: Int
    $expiringPurchasesEmailEnabled: Boolean
    $productUpdatesEmailEnabled: Boolean
    $onboardingTipsEmailEnabled: Boolean
  ) {
    updateNotificationPreferencesMutation(
      newPurchasesEnabled: $newPurchasesEnabled
      expiringPurchases: $expiringPurchases
      newPurchasesEmailEnabled: $newPurchasesEmailEnabled
      dinnerNowWeekdays: $dinnerNowWeekdays
      scheduleMealPlanDayOfWeek: $scheduleMealPlanDayOfWeek
      scheduleMealPlanHour: $scheduleMealPlanHour
      expiringPurchasesEmailEnabled: $expiringPurchasesEmailEnabled
      productUpdatesEmailEnabled: $productUpdatesEmailEnabled
      onboardingTipsEmailEnabled: $onboardingTipsEmailEnabled
    ) {
      notificationPreferences {
        expiringPurchases
        dinnerNowWeekdays
        newPurchasesEnabled
        newPurchasesEmailEnabled
        scheduleMealPlanDayOfWeek
        scheduleMealPlanHour
        expiringPurchasesEmailEnabled
        productUpdatesEmailEnabled
        onboardingTipsEmailEnabled
      }
    }
  }
`);

export const UPDATE_DINNER_NOW_MUTATION = graphql(`
  mutation updateNotificationPreferencesMutation($dinnerNowWeekdays: [Int]) {
    updateNotificationPreferencesMutation(dinnerNowWeekdays: $dinnerNowWeekdays) {
      notificationPreferences {
        dinnerNowWeekdays
      }
    }
  }
`);

// The mutation's answer has no id, so the cache can't update the user by itself.
const refetchUser = () => [{ query: USER_QUERY }];
const refetchUserAndProfile = () => [{ query: USER_QUERY }, { query: SOCIAL_PROFILE_QUERY }];

function useUpdateUser(refetch: () => ApolloClient.QueryOptions[]) {
  const send = useSend(UPDATE_USER_MUTATION, refetch);
  return {
    updateUser: (input: VariablesOf<typeof UPDATE_USER_MUTATION>['input']) => send({ input }),
  };
}
export type WithUpdateUserMutation = ReturnType<typeof useUpdateUser>;
export const withUpdateUserMutation = withHook(() => useUpdateUser(refetchUserAndProfile));
/** For settings that no profile screen shows, so that the profile needn't be read again. */
export const useUpdateUserSettings = () => useUpdateUser(refetchUser);
export const withUpdateUserMutationNoSocialRefetch = withHook(useUpdateUserSettings);

export const useUpdateNotificationPreferences = () => ({
  updateNotificationPreferencesMutation: useSend(
    UPDATE_NOTIFICATION_PREFERENCES_MUTATION,
    refetchUser,
  ),
});
export type WithUpdateNotificationPreferencesMutation = ReturnType<
  typeof useUpdateNotificationPreferences
>;
export const withUpdateNotificationPreferencesMutation = withHook(useUpdateNotificationPreferences);

const useUpdateDinnerNow = () => ({
  updateNotificationPreferencesMutation: useSend(UPDATE_DINNER_NOW_MUTATION, refetchUser),
});
export type WithUpdateDinnerNowMutation = ReturnType<typeof useUpdateDinnerNow>;
export const withUpdateDinnerNowMutation = withHook(useUpdateDinnerNow);
