import type { Stored } from '../core/database/tables.d.ts';
import type { User } from '../core/graphql/context.ts';
import { planFor } from '../plans/plans.ts';
import { openProducts } from '../products/productAccess.ts';
import { readableRecipe } from '../recipes/recipeAccess.ts';

export type Rating = Stored['ratings'];

/** Returns whether the user may see what was rated, and therefore the ratings of it. */
export const isOpen = (user: User, [type, id]: [type: string, id: number]) => {
  if (type === 'PLAN') return planFor(user, id) !== undefined;
  if (type === 'PRODUCT') return openProducts(user, [id]).length > 0;
  return readableRecipe(user, id) !== undefined;
};
