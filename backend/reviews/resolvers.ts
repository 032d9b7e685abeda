import { userOf } from '../accounts/accounts.ts';
import { checkMayPublish } from '../accounts/silencedAuthors.ts';
import { changed } from '../core/changes/events.ts';
import { all, count, one, run } from '../core/database/database.ts';
import { connection } from '../core/graphql/connections.ts';
import type { User } from '../core/graphql/context.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { notFound, refuse } from '../core/refusals/errors.ts';
import { idOf } from '../core/refusals/ids.ts';
import { presentRecipeId } from '../recipes/recipeAccess.ts';
import { hiddenReviewersOf } from './hiddenReviewers.ts';
import { isOpen, type Rating } from './reviewAccess.ts';
import { socialProfile } from './socialProfile.ts';

const LONGEST_REVIEW = 2000;

type Subject = { planId?: string | null; productId?: string | null; recipeId?: string | null };

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    RatingNode: Rating;
  }
}

function subjectOf(
  user: User,
  { planId, productId, recipeId }: Subject,
): [type: string, id: number] {
  if (planId) return ['PLAN', idOf(planId, 'Plan')];
  if (productId) return ['PRODUCT', idOf(productId, 'Product')];
  if (recipeId) return ['RECIPE', presentRecipeId(user, idOf(recipeId, 'Recipe'))];
  return refuse('Only plans, products and recipes can be rated');
}

/** Refuses whatever the user may not see. */
function openSubjectOf(user: User, subject: Subject) {
  const [type, id] = subjectOf(user, subject);
  return isOpen(user, [type, id]) ? [type, id] : notFound(type[0] + type.slice(1).toLowerCase());
}

function ownRating(user: User, subject: Subject) {
  const [type, id] = subjectOf(user, subject);
  return one<Rating>`
    SELECT * FROM ratings WHERE userId = ${user.id} AND subjectType = ${type} AND subjectId = ${id}`;
}

const reviewResolvers = defineResolvers({
  Query: {
    userReview: (_, subject, context) => ownRating(context.requireUser(), subject),
    userReviews(_, { first, after, ...subject }, context) {
      const user = context.requireUser();
      const [type, id] = openSubjectOf(user, subject);
      // Ratings without a text come last. The caller's own rating has a field of its own.
      const ratings = all<Rating>`
        SELECT ratings.* FROM ratings JOIN users ON users.id = userId
        WHERE subjectType = ${type} AND subjectId = ${id}
          AND userId <> ${user.id} AND userId NOT IN (${hiddenReviewersOf(user)})
          -- Former housemates may read a draft, but not what is said about it.
          AND (householdId = ${user.householdId} OR subjectType <> 'RECIPE'
            OR EXISTS (SELECT 1 FROM recipes WHERE recipes.id = subjectId AND published))
        ORDER BY coalesce(review, '') = '', recordedAt DESC, id DESC`;
      return connection(ratings, { first, after });
    },
  },
  RatingNode: {
    user: ({ userId }) => userOf(userId),
    totalLikes: ({ id }) => count`FROM ratingLikes WHERE ratingId = ${id}`,
    liked: ({ id }, _, { user }) =>
      one`SELECT 1 FROM ratingLikes WHERE ratingId = ${id} AND userId = ${user?.id}` !== undefined,
  },
  Mutation: {
    ratingMutation(_, { ratingScore, review, ...subject }, context) {
      const user = context.requireUser();
      if (ratingScore != null && (ratingScore < 1 || ratingScore > 5)) {
        refuse('A rating must have 1 to 5 stars');
      }
      if (review && review.length > LONGEST_REVIEW) {
        refuse(`A review can have up to ${LONGEST_REVIEW} characters`);
      }
      checkMayPublish(user);
      const [type, id] = openSubjectOf(user, subject);
      const now = new Date().toISOString();
      run`
        INSERT INTO ratings (userId, subjectType, subjectId, ratingScore, review, recordedAt)
        VALUES (${user.id}, ${type}, ${id}, ${ratingScore}, ${review}, ${now})
        ON CONFLICT DO UPDATE SET ratingScore = coalesce(excluded.ratingScore, ratingScore),
          review = coalesce(excluded.review, review), recordedAt = excluded.recordedAt`;
      // Carts show the ratings of their products.
      if (subject.productId) changed(user.householdId, 'carts');
      return { rating: ownRating(user, subject) };
    },
    likeUnlikeRatingMutation(_, { ratingId, liked }, context) {
      const user = context.requireUser();
      const rating = one<Rating>`SELECT * FROM ratings WHERE id = ${ratingId}`;
      if (!rating || !isOpen(user, [rating.subjectType, rating.subjectId]))
        return notFound('Review');
      if (rating.userId === user.id) {
        refuse("You can't like your own review");
      }
      if (liked) {
        run`INSERT OR IGNORE INTO ratingLikes (ratingId, userId) VALUES (${rating.id}, ${user.id})`;
      } else run`DELETE FROM ratingLikes WHERE ratingId = ${rating.id} AND userId = ${user.id}`;
    },
  },
});

export const resolvers = [reviewResolvers, socialProfile];
