import type { ScreenTable } from '../core/navigation/routeParams';

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    LoggedInScreen: undefined;
    WelcomeContainer: undefined;
    RegisterContainer: undefined;
    LoginContainer: undefined;
    ResetPasswordContainer: undefined;
    EnterPasswordResetCodeContainer: { email: string };
    SetNewPasswordContainer:
      | { email?: string; resetCode?: string; token?: string; uid?: string }
      | undefined;
    UserSettingsContainer: undefined;
    AccountSettingsContainer: undefined;
    SubstitutionSettingsContainer: undefined;
    EditProfileContainer: undefined;
    EditEmailContainer: { email?: string } | undefined;
    ChangePasswordContainer: undefined;
    NotificationsSettingsContainer: undefined;
    PreferencesContainer: undefined;
    MealPlannerReminderContainer: undefined;
    About: undefined;
    HSAContainer: undefined;
    HouseholdListContainer: undefined;
    InviteToHouseholdContainer: undefined;
    HouseholdInviteCodeContainer: { onboarding?: boolean } | undefined;
    JoinHouseholdContainer: { household?: { id: string }; onboarding?: boolean } | undefined;
    OfflinePlayContainer: undefined;
  }
}

export const accountScreens = {
  LoggedInScreen: () => import('./screens/LoggedInContainer'),
  WelcomeContainer: () => import('./screens/WelcomeContainer'),
  RegisterContainer: () => import('./screens/RegisterContainer'),
  LoginContainer: () => import('./screens/LoginContainer'),
  ResetPasswordContainer: () => import('./screens/ResetPasswordContainer'),
  EnterPasswordResetCodeContainer: () => import('./screens/EnterPasswordResetCodeContainer'),
  SetNewPasswordContainer: () => import('./screens/SetNewPasswordContainer'),
  UserSettingsContainer: () => import('./screens/UserSettingsContainer'),
  AccountSettingsContainer: () => import('./screens/AccountSettingsContainer'),
  SubstitutionSettingsContainer: () => import('./screens/SubstitutionSettingsContainer'),
  EditProfileContainer: () => import('./screens/EditProfileContainer'),
  EditEmailContainer: () => import('./screens/EditEmailContainer'),
  ChangePasswordContainer: () => import('./screens/ChangePasswordContainer'),
  NotificationsSettingsContainer: () => import('./screens/NotificationsSettingsContainer'),
  PreferencesContainer: () => import('./screens/PreferencesContainer'),
  MealPlannerReminderContainer: () => import('./screens/MealPlannerReminderContainer'),
  About: () => import('./screens/About'),
  HSAContainer: () => import('./screens/HSAContainer'),
  HouseholdListContainer: () => import('./screens/HouseholdListContainer'),
  InviteToHouseholdContainer: () => import('./screens/InviteToHouseholdContainer'),
  HouseholdInviteCodeContainer: () => import('./screens/HouseholdInviteCodeContainer'),
  JoinHouseholdContainer: () => import('./screens/JoinHouseholdContainer'),
  OfflinePlayContainer: () => import('./screens/OfflinePlayContainer'),
} satisfies ScreenTable;
