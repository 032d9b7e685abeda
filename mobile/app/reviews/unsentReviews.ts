import { addSlice } from '../core/store/state';
import type { Reviewed } from './reviewed';

const KEEP_UNSENT_REVIEW = 'KEEP_UNSENT_REVIEW';

export type Draft = {
  rating: number;
  review: string;
  /**
   * When the review that this draft changes was posted; null for a new review. Drafts of earlier
   * versions don't tell it.
   */
  reviewedAt?: string | null;
};

export const reviewKey = ({ recipeId, productId, planId }: Reviewed) =>
  JSON.stringify({ recipeId, productId, planId });

/** Stores a review that isn't posted yet. Without `draft`, it is deleted. */
export const keepUnsentReview = (key: string, draft?: Draft) =>
  ({ type: KEEP_UNSENT_REVIEW, payload: { [key]: draft } }) as const;

type State = { unsent: Readonly<Record<string, Draft | undefined>> };

const reviews = (
  state: State = { unsent: {} },
  { type, payload }: ReturnType<typeof keepUnsentReview>,
): State => (type === KEEP_UNSENT_REVIEW ? { unsent: { ...state.unsent, ...payload } } : state);

export const getReviewsState = addSlice('reviews', reviews, ['unsent']);
