import { graphql, type ResultOf } from '../data/graphql';

export const USER_QUERY = graphql(`
  query User {
    me {
      id
      email
      emailConfirmed
      onboarding
      firstName
      lastName
      profilePictureUrl
      profileBio
      phoneNumber
      requestedBestStores
      requestedConnectableStore
      currentTimeOfDayContext
      token
      dateJoined
      sessionCount
      isRegistered
      invitationUrl
      onboardingstepSet {
        edges {
          node {
            step
            completed
            completedAt
            position
            extraData
          }
        }
      }
      userSetting {
        id
        purchaseSortType
        updatePantryPromptEnabled
        disableSubstitutes
        unitSystem
        rememberDietsAllergens
      }
      household {
        id
        name
        recalculatingRecipes
        newRecipeCount
        coreIngredientCount
        pantryCount
        adultCount
        childCount
        inviteCode
        substitutionLevel
        totalQmePurchaseValue
        annualQmePurchaseValue
        admin {
          id
          firstName
          lastName
        }
        preferredStore {
          id
        }
        users {
          edges {
            node {
              id
              firstName
              lastName
              profilePictureUrl
              profilePictureThumbUrl
            }
          }
        }
      }
      notificationpreferencesSet {
        edges {
          node {
            expiringPurchases
            newPurchasesEnabled
            newPurchasesEmailEnabled
            dinnerNowWeekdays
            scheduleMealPlanDayOfWeek
            scheduleMealPlanHour
            onboardingTipsEmailEnabled
            productUpdatesEmailEnabled
            expiringPurchasesEmailEnabled
          }
        }
      }
    }
    socialNetwork
    connectStoresOnboardingEnabled
  }
`);

export type CurrentUser = NonNullable<ResultOf<typeof USER_QUERY>['me']>;

export const GET_PROFILE_PICTURE_UPLOAD_URL_MUTATION = graphql(`
  mutation getProfilePictureUploadUrlMutation {
    getProfilePictureUploadUrlMutation {
      uploadUrl
      imageUrl
      success
      message
    }
  }
`);

export const UPDATE_PROFILE_PICTURE_URL_MUTATION = graphql(`
  mutation updateProfilePictureUrlMutation($url: String!) {
    updateProfilePictureUrlMutation(url: $url) {
      success
      message
    }
  }
`);

export const USER_SETTING_MUTATION = graphql(`
  mutation UserSettingMutation(
    $purchaseSortType: String
    $updatePantryPromptEnabled: Boolean
    $disableSubstitutes: Boolean
    $unitSystem: String
  ) {
    userSettingMutation(
      purchaseSortType: $purchaseSortType
      updatePantryPromptEnabled: $updatePantryPromptEnabled
      disableSubstitutes: $disableSubstitutes
      unitSystem: $unitSystem
    ) {
      success
      message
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
        id
      }
    }
  }
`);

export const UPDATE_HOUSEHOLD_MUTATION = graphql(`
  mutation updateHouseholdMutation($adultCount: Int, $childCount: Int, $substitutionLevel: Int) {
    updateHouseholdMutation(
      adultCount: $adultCount
      childCount: $childCount
      substitutionLevel: $substitutionLevel
    ) {
      success
      message
    }
  }
`);

export const SET_PREFERRED_STORE_MUTATION = graphql(`
  mutation setPreferredStoreMutation($storeId: ID!) {
    setPreferredStore(storeId: $storeId) {
      message
      success
    }
  }
`);

export const SOCIAL_PROFILE_QUERY = graphql(`
  query socialProfileQuery($socialProfileUserId: ID) {
    socialProfile(socialProfileUserId: $socialProfileUserId) {
      id
      profilePictureUrl
      firstName
      lastName
      profileBio
      favoriteCount
      shoppedCount
      cookedCount
      publishedCount
      isViewingOwnProfile
      publicProfile
    }
  }
`);
