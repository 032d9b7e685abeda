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

export const updateUserSetting = ({ name, value }: SettingOf<UserSettings>) =>
  ({ type: UPDATE_USER_SETTING, payload: { name, value } }) as const;

export const updateHouseholdSetting = ({ name, value }: SettingOf<HouseholdSettings>) =>
  ({ type: UPDATE_HOUSEHOLD_SETTING, payload: { name, value } }) as const;

export const updateNotificationsEnabled = () => ({ type: UPDATE_NOTIFICATIONS_ENABLED }) as const;
