import { promptToRegister } from '../accounts/promptToRegister';
import { useLatestCallback } from '../components/common/useLatestCallback';
import { send } from '../core/graphql/send';
import { showUnsaved } from '../core/graphql/showUnsaved';
import { saveInOrder } from '../core/session/savesInOrder';
import { showFailure } from '../core/toast/failures';
import { LIKE_UNLIKE_RATING_MUTATION, type Review } from './catalog/reviewsCatalog';

/** Likes a review, or takes the like back. It shows at once, and `readReviews` brings what is stored. */
export function useLike(
  { id, liked, totalLikes }: Pick<Review, 'id' | 'liked' | 'totalLikes'>,
  readReviews?: () => Promise<unknown>,
) {
  return useLatestCallback(async () => {
    if (promptToRegister()) return;
    const line = `RatingNode:${id}`;
    const change = { liked: !liked, totalLikes: totalLikes + (liked ? -1 : 1) };
    const takeOff = showUnsaved([line], change);
    const isSaved = await saveInOrder([line], () =>
      send(LIKE_UNLIKE_RATING_MUTATION, { liked: !liked, ratingId: id }),
    );
    if (isSaved) await readReviews?.().catch(showFailure);
    takeOff();
  });
}
