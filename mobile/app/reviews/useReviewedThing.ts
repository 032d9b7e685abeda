import { useState } from 'react';
import { useOnMount } from '../components/hooks/useOnMount';
import { readOnce } from '../core/data/read';
import { logError } from '../core/logging/log';
import { PLAN_QUERY } from '../plans/catalog/plansCatalog';
import { PRODUCT_QUERY } from '../products/catalog/productsCatalog';
import { RECIPE_QUERY } from '../recipes/catalog/recipesCatalog';
import type { Reviewed, ReviewedThing } from './reviewed';

async function read({ planId, recipeId, productId }: Reviewed): Promise<ReviewedThing> {
  if (planId) {
    const { plan } = await readOnce(PLAN_QUERY, { id: planId });
    return { plan: plan ?? undefined };
  }
  if (recipeId) {
    const { recipe } = await readOnce(RECIPE_QUERY, { id: recipeId });
    return { recipe: recipe ?? undefined };
  }
  if (productId) {
    const { product } = await readOnce(PRODUCT_QUERY, { id: productId });
    return { product: product ?? undefined };
  }
  return {};
}

/**
 * Returns the data about what is being reviewed. If the opening screen hasn't passed them, they are
 * read.
 */
export function useReviewedThing(reviewed: Reviewed) {
  const { plan, recipe, product } = reviewed;
  const [thing, setThing] = useState<ReviewedThing>({ plan, recipe, product });
  useOnMount(() => {
    if (!plan && !recipe && !product) read(reviewed).then(setThing, logError);
  });
  return thing;
}
