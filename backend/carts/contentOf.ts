import { gramsInCan } from '../amounts/measures.ts';
import { one } from '../core/database/database.ts';
import { memoize } from '../core/memoize.ts';
import { packagingOf } from '../foods/aboutFood.ts';
import { factsOf } from '../nutrition/foods.ts';
import { kitchenUnit } from '../products/kitchenUnits.ts';
import type { Product } from '../products/tables.ts';
import type { ListItem } from '../shopping/tables.ts';

const CANNED = 'Beans & Canned Goods';

/** Returns the food of a product that is sold in cans with liquid, or an empty text. */
const foodInCan = memoize((productName: string, foodId: string, categoryId: string) => {
  const kind = one<{ food: string; shelf: string }>`
    SELECT foods.name AS food, productCategories.name AS shelf
    FROM coreIngredients AS foods JOIN productCategories ON productCategories.id = ${categoryId}
    WHERE foods.id = ${foodId}`;
  const { drained, can } = factsOf(kind?.food ?? '')?.measures ?? {};
  if (!kind || !drained) return '';
  const packaging = packagingOf(productName, kind);
  const isCanned = packaging === 'sealed' || (kind.shelf === CANNED && can && packaging !== 'dry');
  return isCanned ? kind.food : '';
});

/**
 * Returns how much of an item's food a package contains, measured as the item is. A cup of beans
 * contains no liquid, but their can does, and so does the weight on its label.
 */
export function contentOf(product: Product, { itemType, unitName }: ListItem) {
  const { productName, coreIngredientId, categoryId } = product;
  const size = product.quantityInGramsOrMl ?? 0;
  const isLabelled = itemType !== 'RECIPE' || kitchenUnit(unitName ?? null)?.type === 'MASS';
  const food = isLabelled
    ? undefined
    : foodInCan(productName, String(coreIngredientId), String(categoryId));
  return food ? gramsInCan(food, size) : size;
}
