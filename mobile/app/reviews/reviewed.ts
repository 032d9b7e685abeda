import type { Maybe } from '../core/utils/maybe';

type Publisher = Maybe<{ id: string }>;

type ReviewedRecipe = {
  id: string;
  title?: Maybe<string>;
  imageFile?: Maybe<string>;
  averageRating?: Maybe<number>;
  reviewCount?: Maybe<number>;
  numberOfUserReviews?: Maybe<number>;
  publishedBy?: Publisher;
};

type ReviewedProduct = {
  id: string;
  productName?: Maybe<string>;
  largeImageFile?: Maybe<string>;
  averageRating?: Maybe<number>;
  numberOfReviews?: Maybe<number>;
  numberOfUserReviews?: Maybe<number>;
  publishedBy?: Publisher;
};

export type ReviewedPlan = {
  id: string;
  name?: Maybe<string>;
  weightedAverageRating?: Maybe<number>;
  numberOfUserReviews?: Maybe<number>;
  user?: Publisher;
  planitemSet?: Maybe<{
    edges: readonly {
      node: { id: string; recipe?: Maybe<{ id: string; imageFile?: Maybe<string> }> };
    }[];
  }>;
};

/** The known fields of what is being reviewed. */
export type ReviewedThing = {
  recipe?: ReviewedRecipe;
  product?: ReviewedProduct;
  plan?: ReviewedPlan;
};

/** A recipe, a product or a plan. Exactly one of the ids is given. */
export type Reviewed = ReviewedThing & { recipeId?: string; productId?: string; planId?: string };
