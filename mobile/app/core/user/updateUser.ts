import { graphql, type VariablesOf } from '../graphql/graphql';
import { refetchQuerySilent } from '../graphql/refetchQuerySilent';
import { request } from '../graphql/send';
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
    $madeSecondsAgo: Float
    $deviceUuid: String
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
      madeSecondsAgo: $madeSecondsAgo
      deviceUuid: $deviceUuid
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

// The answers have no id, so the cache can't update the user by itself.
const readUserAgain = () => refetchQuerySilent(USER_QUERY);

type UserInput = VariablesOf<typeof UPDATE_USER_MUTATION>['input'];

/** For settings that no profile screen shows, so that the profile needn't be read again. */
async function updateUserSettings(input: UserInput) {
  const answer = await request(UPDATE_USER_MUTATION, { input });
  readUserAgain();
  return answer;
}

/** Changes the account's names, address, password or texts. */
export async function updateUser(input: UserInput) {
  const answer = await updateUserSettings(input);
  refetchQuerySilent(SOCIAL_PROFILE_QUERY);
  return answer;
}
