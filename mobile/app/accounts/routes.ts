import type { ScreenTable } from '../core/navigation/routeParams';

export const accountScreens: ScreenTable = {
  WelcomeContainer: () => require('./screens/WelcomeContainer').default,
  RegisterContainer: () => require('./screens/RegisterContainer').default,
  LoginContainer: () => require('./screens/LoginContainer').default,
  ResetPasswordContainer: () => require('./screens/ResetPasswordContainer').default,
  EnterPasswordResetCodeContainer: () =>
    require('./screens/EnterPasswordResetCodeContainer').default,
  SetNewPasswordContainer: () => require('./screens/SetNewPasswordContainer').default,
  LoggedInScreen: () => require('./screens/LoggedInContainer').default,
  About: () => require('./screens/About').default,
};
