import { loadLater } from '../components/common/loadLater';
import type { ScreenTable } from '../core/navigation/routeParams';

const OfflinePlayContainer = loadLater(() => import('./screens/OfflinePlayContainer'));

export const accountScreens: ScreenTable = {
  WelcomeContainer: () => require('./screens/WelcomeContainer').default,
  RegisterContainer: () => require('./screens/RegisterContainer').default,
  LoginContainer: () => require('./screens/LoginContainer').default,
  ResetPasswordContainer: () => require('./screens/ResetPasswordContainer').default,
  EnterPasswordResetCodeContainer: () =>
    require('./screens/EnterPasswordResetCodeContainer').default,
  SetNewPasswordContainer: () => require('./screens/SetNewPasswordContainer').default,
  LoggedInScreen: () => require('./screens/LoggedInContainer').default,
  SocialProfileContainer: () => require('./screens/SocialProfileContainer').default,
  UserSettingsContainer: () => require('./screens/UserSettingsContainer').default,
  AccountSettingsContainer: () => require('./screens/AccountSettingsContainer').default,
  EditProfileContainer: () => require('./screens/EditProfileContainer').default,
  EditEmailContainer: () => require('./screens/EditEmailContainer').default,
  ChangePasswordContainer: () => require('./screens/ChangePasswordContainer').default,
  PreferencesContainer: () => require('./screens/PreferencesContainer').default,
  SubstitutionSettingsContainer: () => require('./screens/SubstitutionSettingsContainer').default,
  DietaryPreferencesContainer: () => require('./screens/DietaryPreferencesContainer').default,
  NotificationsSettingsContainer: () => require('./screens/NotificationsSettingsContainer').default,
  MealPlannerReminderContainer: () => require('./screens/MealPlannerReminderContainer').default,
  HouseholdListContainer: () => require('./screens/HouseholdListContainer').default,
  InviteToHouseholdContainer: () => require('./screens/InviteToHouseholdContainer').default,
  HouseholdInviteCodeContainer: () => require('./screens/HouseholdInviteCodeContainer').default,
  JoinHouseholdContainer: () => require('./screens/JoinHouseholdContainer').default,
  OfflinePlayContainer: () => OfflinePlayContainer,
  HSAContainer: () => require('./screens/HSAContainer').default,
  About: () => require('./screens/About').default,
};
