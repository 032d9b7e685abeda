import { client } from '../data/client';
import { type CurrentUser, USER_QUERY } from './userCatalog';

export const rosa: CurrentUser = {
  id: '1',
  email: 'rosa@example.com',
  emailConfirmed: true,
  onboarding: null,
  firstName: 'Rosa',
  lastName: 'Lind',
  profilePictureUrl: null,
  profileBio: null,
  phoneNumber: null,
  requestedBestStores: null,
  requestedConnectableStore: null,
  currentTimeOfDayContext: null,
  token: null,
  dateJoined: '2026-01-01T00:00:00Z',
  sessionCount: 3,
  isRegistered: true,
  invitationUrl: null,
  onboardingstepSet: null,
  userSetting: null,
  household: null,
  notificationpreferencesSet: null,
};

export const rosasHousehold: NonNullable<CurrentUser['household']> = {
  id: '7',
  name: 'Lind',
  recalculatingRecipes: false,
  newRecipeCount: null,
  coreIngredientCount: 0,
  pantryCount: 0,
  adultCount: 1,
  childCount: 0,
  inviteCode: 'LIND0001',
  substitutionLevel: 3,
  totalQmePurchaseValue: 0,
  annualQmePurchaseValue: 0,
  admin: null,
  preferredStore: null,
  users: { edges: [] },
};

/** Puts Rosa into the cache, as after signing in. */
export const knowRosa = (details: Partial<CurrentUser> = {}) =>
  client.writeQuery({
    query: USER_QUERY,
    data: {
      me: { ...rosa, ...details },
      socialNetwork: null,
      connectStoresOnboardingEnabled: false,
    },
  });

/** Rosa has these settings. */
export const knowRosasSettings = (settings: {
  unitSystem?: string | null;
  rememberDietsAllergens?: boolean;
  purchaseSortType?: string;
}) =>
  knowRosa({
    userSetting: {
      id: '1',
      purchaseSortType: null,
      updatePantryPromptEnabled: true,
      disableSubstitutes: false,
      rememberDietsAllergens: true,
      unitSystem: null,
      ...settings,
    },
  });

/** Rosa prefers these units, or has chosen none. */
export const knowRosasUnits = (unitSystem: string | null) => knowRosasSettings({ unitSystem });

/** A session token, as far as a device can read it. */
export const tokenOf = (userId: string) => `.${btoa(JSON.stringify({ sub: userId }))}.`;
