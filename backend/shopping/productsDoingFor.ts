import { isPlainSort, isSameThing } from '../foods/replacements.ts';
import type { ListItem } from './tables.ts';

/**
 * Returns a function that finds the product on the list that does for another item of its food: any milk for pancakes,
 * but no dried basil for a handful of fresh, and no strawberry yogurt for a marinade.
 */
export function productsDoingFor(items: readonly ListItem[]) {
  const products = Map.groupBy(
    items.filter(({ productId }) => productId),
    ({ coreIngredientId }) => coreIngredientId,
  );
  return ({ productId, coreIngredientId, recipeLine, title }: ListItem) =>
    productId || !coreIngredientId
      ? undefined
      : products
          .get(coreIngredientId)
          ?.find(
            product =>
              isPlainSort(product.title) && isSameThing(recipeLine ?? title, product.title),
          );
}
