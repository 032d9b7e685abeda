import type { Resolvers } from '../core/schema.ts';
import { householdResolvers } from './householdResolvers.ts';
import { profileResolvers } from './profile.ts';
import { ratingResolvers } from './ratings.ts';
import { reportResolvers } from './reports.ts';
import { searchResolvers } from './searches.ts';
import { signInResolvers } from './signIn.ts';
import { userNodes } from './userNodes.ts';

export const resolvers: Resolvers[] = [
  { Query: { minVersion: () => 0 } },
  userNodes,
  signInResolvers,
  profileResolvers,
  householdResolvers,
  searchResolvers,
  ratingResolvers,
  reportResolvers,
];
