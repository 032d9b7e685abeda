import { promptToRegister } from '../accounts/promptToRegister';
import { useLatestCallback } from '../components/common/useLatestCallback';
import { showUnsaved } from '../core/graphql/showUnsaved';
import { saveInOrder } from '../core/session/savesInOrder';
import { expectSuccess, showFailure } from '../core/toast/failures';
import type { Review } from './catalog/reviewsCatalog';
import { useLikeRating } from './catalog/useReviews';

/** Likes a review, or takes the like back. It shows at once, and `readReviews` brings what is stored. */
export function useLike(
  { id, liked, totalLikes }: Pick<Review, 'id' | 'liked' | 'totalLikes'>,
  readReviews?: () => Promise<unknown>,
) {
  const { likeUnlikeRatingMutation } = useLikeRating();
  return useLatestCallback(async () => {
    if (promptToRegister()) return;
    const line = `RatingNode:${id}`;
    const change = { liked: !liked, totalLikes: totalLikes + (liked ? -1 : 1) };
    const takeOff = showUnsaved([line], change);
    try {
      const { data } = await saveInOrder([line], () =>
        likeUnlikeRatingMutation({ liked: !liked, ratingId: id }),
      );
      expectSuccess(data?.likeUnlikeRatingMutation);
      await readReviews?.();
    } catch (error) {
      showFailure(error);
    }
    takeOff();
  });
}
