import type { Resolvers } from '../core/graphql/resolvers.ts';
import { settings } from '../core/settings.ts';
import { addressResolvers } from './addresses.ts';
import { householdResolvers } from './householdResolvers.ts';
import { onboardingResolvers } from './onboardingSteps.ts';
import { passwordResetResolvers } from './passwordReset.ts';
import { profileResolvers } from './profile.ts';
import { searchResolvers } from './searches.ts';
import { signInResolvers } from './signIn.ts';
import { socialSignInResolvers } from './socialSignIn.ts';
import { userNodes } from './userNodes.ts';
import { userSettingResolvers } from './userSettings.ts';

export const resolvers: Resolvers[] = [
  { Query: { minVersion: () => settings.minVersion } },
  userNodes,
  signInResolvers,
  socialSignInResolvers,
  passwordResetResolvers,
  profileResolvers,
  userSettingResolvers,
  addressResolvers,
  onboardingResolvers,
  householdResolvers,
  searchResolvers,
];
