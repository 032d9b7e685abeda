import { useState } from 'react';
import { useOnMount } from '../components/hooks/useOnMount';
import { client } from '../core/graphql/client';
import { logError } from '../core/logging/log';
import { PLAN_QUERY } from '../plans/catalog/plansCatalog';
import { PRODUCT_QUERY } from '../products/catalog/productsCatalog';
import { RECIPE_QUERY } from '../recipes/catalog/recipesCatalog';
import type { Reviewed, ReviewedThing } from './reviewed';

async function read({ planId, recipeId, productId }: Reviewed): Promise<ReviewedThing> {
  if (planId) {
    const { data } = await client.query({ query: PLAN_QUERY, variables: { id: planId } });
    return { plan: data?.plan ?? undefined };
  }
  if (recipeId) {
    const { data } = await client.query({ query: RECIPE_QUERY, variables: { id: recipeId } });
    return { recipe: data?.recipe ?? undefined };
  }
  if (productId) {
    const { data } = await client.query({ query: PRODUCT_QUERY, variables: { id: productId } });
    return { product: data?.product ?? undefined };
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
