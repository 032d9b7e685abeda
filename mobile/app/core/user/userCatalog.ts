import { graphql, type ResultOf } from '../graphql/graphql';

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
export type Household = NonNullable<CurrentUser['household']>;

export const REGISTER_MUTATION = graphql(`
  mutation RegisterUser(
    $email: String
    $password: String
    $firstName: String
    $lastName: String
    $invitingUser: String
    $isRegistered: Boolean
  ) {
    registerUser(
      input: {
        email: $email
        password: $password
        firstName: $firstName
        lastName: $lastName
        invitingUser: $invitingUser
        isRegistered: $isRegistered
      }
    ) {
      ok
      user {
        id
        email
        token
      }
      message
    }
  }
`);

export const EMAIL_TAKEN_QUERY = graphql(`
  query emailTakenQuery($email: String!) {
    emailTaken(email: $email)
  }
`);

export const DELETE_ACCOUNT_MUTATION = graphql(`
  mutation DeleteAccountMutation {
    deleteAccountMutation {
      success
      message
    }
  }
`);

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

export const NOTIFICATIONS_ENABLED_MUTATION = graphql(`
  mutation notificationsEnabledMutation($enabled: Boolean) {
    notificationsEnabledMutation(enabled: $enabled) {
      success
    }
  }
`);

export const OPEN_NOTIFICATION_MUTATION = graphql(`
  mutation OpenNotificationMutation($messageToUserId: ID) {
    openNotificationMutation(messageToUserId: $messageToUserId) {
      success
    }
  }
`);

export const ONBOARDING_MUTATION = graphql(`
  mutation onboardingStepMutation(
    $onboardingStep: String!
    $completed: Boolean!
    $extraData: String
  ) {
    onboardingStepMutation(
      onboardingStep: $onboardingStep
      completed: $completed
      extraData: $extraData
    ) {
      onboardingStep {
        step
        position
      }
    }
  }
`);

export const DYNAMIC_LINK_CLICK_MUTATION = graphql(`
  mutation dynamicLinkClickMutation($rawUrl: String) {
    dynamicLinkClickMutation(rawUrl: $rawUrl) {
      success
      message
    }
  }
`);

export const APPLE_ADS_ATTRIBUTION_MUTATION = graphql(`
  mutation appleAdsAttributionMutation(
    $iadAdgroupId: String
    $iadAdgroupName: String
    $iadAttribution: String
    $iadCampaignId: String
    $iadCampaignName: String
    $iadClickDate: String
    $iadConversionDate: String
    $iadConversionType: String
    $iadCountryOrRegion: String
    $iadCreativesetId: String
    $iadCreativesetName: String
    $iadKeyword: String
    $iadKeywordId: String
    $iadKeywordMatchtype: String
    $iadLineitemId: String
    $iadLineitemName: String
    $iadOrgId: String
    $iadOrgName: String
    $iadPurchaseDate: String
  ) {
    appleAdAttributionMutation(
      iadAdgroupId: $iadAdgroupId
      iadAdgroupName: $iadAdgroupName
      iadAttribution: $iadAttribution
      iadCampaignId: $iadCampaignId
      iadCampaignName: $iadCampaignName
      iadClickDate: $iadClickDate
      iadConversionDate: $iadConversionDate
      iadConversionType: $iadConversionType
      iadCountryOrRegion: $iadCountryOrRegion
      iadCreativesetId: $iadCreativesetId
      iadCreativesetName: $iadCreativesetName
      iadKeyword: $iadKeyword
      iadKeywordId: $iadKeywordId
      iadKeywordMatchtype: $iadKeywordMatchtype
      iadLineitemId: $iadLineitemId
      iadLineitemName: $iadLineitemName
      iadOrgId: $iadOrgId
      iadOrgName: $iadOrgName
      iadPurchaseDate: $iadPurchaseDate
    ) {
      success
    }
  }
`);

export const LOCATION_QUERY = graphql(`
  query locationQuery {
    location {
      zipCode
      latitude
      longitude
    }
  }
`);

export const LOCATION_MUTATION = graphql(`
  mutation locationMutation(
    $zipCode: String
    $ipAddress: String
    $timeZone: String
    $createCartsSync: Boolean
  ) {
    locationMutation(
      zipCode: $zipCode
      ipAddress: $ipAddress
      timeZone: $timeZone
      createCartsSync: $createCartsSync
    ) {
      success
      message
    }
  }
`);

export const DELIVERY_ADDRESSES_QUERY = graphql(`
  query deliveryAddressesQuery {
    deliveryAddresses {
      edges {
        node {
          id
          addressLine1
          addressLine2
          city
          state
          instructions
          zipCode {
            id
            zipCode
          }
        }
      }
    }
  }
`);

export const SAVE_USER_DELIVERY_ADDRESS_MUTATION = graphql(`
  mutation saveUserDeliveryAddressMutation(
    $addressLine1: String!
    $addressLine2: String!
    $city: String!
    $state: String!
    $zipCode: String!
    $instructions: String!
    $addressId: ID
  ) {
    saveUserDeliveryAddress(
      addressLine1: $addressLine1
      addressLine2: $addressLine2
      city: $city
      state: $state
      zipCode: $zipCode
      instructions: $instructions
      addressId: $addressId
    ) {
      ok
      message
    }
  }
`);

export const RECENT_SEARCHES_QUERY = graphql(`
  query recentSearchesQuery($searchType: String) {
    recentSearches(first: 5, searchType: $searchType) {
      edges {
        node {
          searchTerm
          searchType
        }
      }
    }
  }
`);

// Asks with the same arguments as the query above, so that one answer fills the cache for all four.
export const RECENT_SEARCHES_COMBINED_QUERY = graphql(`
  query allRecentSearches {
    recentSearchesPlan: recentSearches(first: 5, searchType: "PLAN") {
      edges {
        node {
          searchTerm
          searchType
        }
      }
    }
    recentSearchesRecipe: recentSearches(first: 5, searchType: "RECIPE") {
      edges {
        node {
          searchTerm
          searchType
        }
      }
    }
    recentSearchesShop: recentSearches(first: 5, searchType: "SHOP") {
      edges {
        node {
          searchTerm
          searchType
        }
      }
    }
    recentSearchesProduct: recentSearches(first: 5, searchType: "PRODUCT") {
      edges {
        node {
          searchTerm
          searchType
        }
      }
    }
  }
`);

export const RECENT_RECIPE_FILTER_SEARCHES = graphql(`
  query recentRecipeFilterSearchesQuery {
    recentRecipeFilterSearches {
      minTime
      maxTime
      minIngredients
      maxIngredients
      minPrice
      maxPrice
      minCalories
      maxCalories
      courseFilters
      techniqueFilters
      cuisineFilters
      dietFilters
      allergyFilters
      coreIngredientsFilter
      videoFilter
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

export const HAS_RATED_APP_QUERY = graphql(`
  query hasRatedAppQuery {
    hasRatedApp
  }
`);
