import { one } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { planFor } from '../plans/plans.ts';
import { openProducts } from '../products/productAccess.ts';
import { readableRecipe } from '../recipes/recipeAccess.ts';
import type { RecipeIngredient } from '../recipes/tables.ts';
import { isOpen, type Rating } from '../reviews/reviewAccess.ts';
import { productLink, recipeLink } from './applicationLinks.ts';
import type { Removable } from './removeReported.ts';

type Found = {
  /** What somebody has written there. */
  words?: string | null;
  address?: string;
  /** Given if a user has written it for others. */
  removable?: Removable | false;
  authorId?: number | null;
};

/**
 * Each function returns nothing if the user who reports may not see it. Otherwise, whoever tries
 * ids would have a stranger's texts mailed.
 */
type Find = (reporter: User, id: number) => Found | undefined;

const findRecipe: Find = (reporter, id) => {
  const recipe = readableRecipe(reporter, id);
  return (
    recipe && {
      words: recipe.title,
      address: recipeLink(recipe.id, recipe.title),
      removable: recipe.published && recipe.publishedById ? 'recipe' : false,
      authorId: recipe.publishedById,
    }
  );
};

const findPlan: Find = (reporter, id) => {
  const plan = planFor(reporter, id);
  return (
    plan && {
      words: plan.name,
      removable: plan.isPublic && plan.userId ? 'plan' : false,
      authorId: plan.userId,
    }
  );
};

const findProduct: Find = (reporter, id) => {
  const [product] = openProducts(reporter, [id]);
  return product && { words: product.productName, address: productLink(product.id) };
};

const findReview: Find = (reporter, id) => {
  const rating = one<Rating & { review: string }>`SELECT * FROM ratings WHERE id = ${id}`;
  if (!rating || !isOpen(reporter, [rating.subjectType, rating.subjectId])) return undefined;
  const findRated = REPORT_TYPES[rating.subjectType].find;
  const address = findRated?.(reporter, rating.subjectId)?.address;
  return { words: rating.review, address, removable: 'review', authorId: rating.userId };
};

const findLine: Find = (reporter, id) => {
  const line = one<RecipeIngredient>`SELECT * FROM recipeIngredients WHERE id = ${id}`;
  const recipe = line && findRecipe(reporter, line.recipeId);
  return recipe && { words: line.rawIngredientString, address: recipe.address };
};

const REPORT_TYPES: Record<string, { name: string; find?: Find }> = {
  RECIPE: { name: 'Recipe', find: findRecipe },
  USER_RATING: { name: 'Review', find: findReview },
  PLAN: { name: 'Plan', find: findPlan },
  PRODUCT: { name: 'Product', find: findProduct },
  INGREDIENT_MATCH: { name: 'Ingredient', find: findLine },
  INGREDIENT_MATCH_DIRECTIONS: { name: 'Ingredient', find: findLine },
  SHOPPING_CART_MATCH: { name: 'Cart item' },
};

/** Returns what a report is about, as far as the user who has sent it may see that. */
export function reportedThing(reporter: User | undefined, type: string | null, id: number) {
  const { name = 'Something else', find } =
    Object.entries(REPORT_TYPES).find(([known]) => known === type)?.[1] ?? {};
  return { name, ...(reporter && find?.(reporter, id)) };
}
