import { isPlainSort, isSameThing } from '../foods/replacements.ts';
import type { ListItem } from './tables.ts';

/**
 * Returns a function that finds the product on the list that suits another item of its food:
 * any milk suits pancakes, but dried basil doesn't replace a handful of fresh, and strawberry
 * yogurt spoils a marinade.
 */
export function suitableProductIn(items: readonly ListItem[]) {
  const products = Map.groupBy(
    items.filter(({ productId }) => productId),
    ({ coreIngredientId }) => coreIngredientId,
  );
  return ({ productId, coreIngredientId, recipeLine, title }: ListItem) => {
    if (productId || !coreIngredientId) return undefined;
    const ofSameFood = products.get(coreIngredientId) ?? [];
    return ofSameFood.find(
      product => isPlainSort(product.title) && isSameThing(recipeLine ?? title, product.title),
    );
  };
}
