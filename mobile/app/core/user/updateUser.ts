import { graphql, type VariablesOf } from '../data/graphql';
import { refetchQuerySilent } from '../data/read';
import { request } from '../data/send';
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
    $addedWeekdays: [Int!]
    $removedWeekdays: [Int!]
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
      addedWeekdays: $addedWeekdays
      removedWeekdays: $removedWeekdays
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

/**
 * Changes the account's names, address or password. Texts of the profile can wait:
 * `changeSettings`.
 */
export async function updateUser(input: VariablesOf<typeof UPDATE_USER_MUTATION>['input']) {
  const answer = await request(UPDATE_USER_MUTATION, { input });
  // The answer has no id, so the cache can't update the user by itself.
  refetchQuerySilent(USER_QUERY);
  refetchQuerySilent(SOCIAL_PROFILE_QUERY);
  return answer;
}
