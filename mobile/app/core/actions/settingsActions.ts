import {
  UPDATE_HOUSEHOLD_SETTING,
  UPDATE_NOTIFICATIONS_ENABLED,
  UPDATE_USER_SETTING,
} from './actionTypes';

type UserSettings = {
  purchaseSortType: string;
  updatePantryPromptEnabled: boolean;
  disableSubstitutes: boolean;
  unitSystem: string;
};

type HouseholdSettings = {
  adultCount: number;
  childCount: number;
  substitutionLevel: number;
};

type SettingOf<Settings> = {
  [Name in keyof Settings]: { name: Name; value: Settings[Name] };
}[keyof Settings];

export const updateUserSetting = (payload: SettingOf<UserSettings>) =>
  ({ type: UPDATE_USER_SETTING, payload }) as const;

export const updateHouseholdSetting = (payload: SettingOf<HouseholdSettings>) =>
  ({ type: UPDATE_HOUSEHOLD_SETTING, payload }) as const;

export const updateNotificationsEnabled = () => ({ type: UPDATE_NOTIFICATIONS_ENABLED }) as const;
