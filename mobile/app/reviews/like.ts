import { promptToRegister } from '../accounts/promptToRegister';
import { change, defineChange } from '../core/data/change';
import { LIKE_UNLIKE_RATING_MUTATION, type Review } from './catalog/reviewsCatalog';

type Like = Pick<Review, 'id' | 'liked' | 'totalLikes'>;

const LIKE = defineChange<Like>({
  name: 'like',
  isPersonal: () => true,
  recordIds: ({ id }) => [`RatingNode:${id}`],
  fields: ({ liked, totalLikes }) => ({ liked, totalLikes }),
  send: ({ id, liked }, post) => post(LIKE_UNLIKE_RATING_MUTATION, { liked, ratingId: id }),
});

/** Likes a review, or removes the like. */
export function like({ id, liked, totalLikes }: Like) {
  if (promptToRegister()) return;
  change(LIKE, { id, liked: !liked, totalLikes: totalLikes + (liked ? -1 : 1) });
}
