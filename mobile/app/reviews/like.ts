import { promptToRegister } from '../accounts/promptToRegister';
import { sendAtOnce } from '../core/graphql/sendAtOnce';
import { changeOfRecords } from '../core/graphql/showUnsaved';
import { LIKE_UNLIKE_RATING_MUTATION, type Review } from './catalog/reviewsCatalog';

/** Likes a review, or removes the like. */
export async function like({ id, liked, totalLikes }: Pick<Review, 'id' | 'liked' | 'totalLikes'>) {
  if (promptToRegister()) return;
  await sendAtOnce(
    LIKE_UNLIKE_RATING_MUTATION,
    { liked: !liked, ratingId: id },
    changeOfRecords([`RatingNode:${id}`], {
      liked: !liked,
      totalLikes: totalLikes + (liked ? -1 : 1),
    }),
  );
}
