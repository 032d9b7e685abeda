import { userById } from '../accounts/accounts.ts';
import { all, one } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { fileAddress } from '../core/web/storedPictures.ts';
import { hasPlanBy } from '../plans/plans.ts';
import { readableBy } from '../recipes/recipeAccess.ts';
import { isOpen, type Rating } from './reviewAccess.ts';

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    SocialProfileNode: User & { isViewingOwnProfile: boolean };
  }
}

const canReadRecipeBy = ({ householdId }: User, { id }: User) =>
  one`SELECT 1 FROM recipes WHERE publishedById = ${id} AND ${readableBy(householdId)}` !==
  undefined;

const canReadReviewBy = (reader: User, { id }: User) =>
  all<Rating>`SELECT * FROM ratings WHERE userId = ${id}`.some(({ subjectType, subjectId }) =>
    isOpen(reader, [subjectType, subjectId]),
  );

/** People show themselves to their housemates, and to those who read what they have written. */
const isKnownTo = (reader: User, user: User) =>
  user.householdId === reader.householdId ||
  canReadRecipeBy(reader, user) ||
  hasPlanBy(reader, user) ||
  canReadReviewBy(reader, user);

export const socialProfile = defineResolvers({
  Query: {
    socialProfile(_, { socialProfileUserId }, context) {
      const me = context.requireUser();
      const user = userById(Number(socialProfileUserId ?? me.id));
      if (!user || !isKnownTo(me, user)) return null;
      return { ...user, isViewingOwnProfile: user.id === me.id };
    },
  },
  SocialProfileNode: {
    profilePictureUrl: (user, _, { origin }) => fileAddress(origin, user.profilePictureUrl),
  },
});
