import { one } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { capitalized } from '../products/storedFoods.ts';
import { findOrCreateProduct } from './findOrCreateProduct.ts';
import { isCountedInPackages, SOLD_AS_ONE } from './listItems.ts';
import type { ListItem } from './tables.ts';

/** Ways to sell what is otherwise fresh, which then keeps for months. */
const KEPT_LONGER: [RegExp, string][] = [
  [/\bfrozen\b/i, 'Frozen'],
  [/\b(canned|cans?|tinned|tins?)\b/i, 'Canned'],
  [/\bdried\b/i, 'Dried'],
];

const FRESH_FOR_DAYS = 60;

/** Returns the text that tells what to buy. The title of a recipe's item is only its food. */
const wishOf = ({ recipeLine, unitName, title }: ListItem) =>
  recipeLine ?? `${unitName ?? ''} ${title}`;

/**
 * Returns the product that the household uses for an item's ingredient. Whoever wanted frozen corn
 * hasn't bought a fresh one; "fresh or frozen" leaves it open.
 */
function productFor(user: User, item: ListItem) {
  const food = one<{
    name: string;
    daysUntilExpired: number | null;
    productId: number | null;
    productName: string | null;
  }>(
    `SELECT foods.name, foods.daysUntilExpired, products.id AS productId, productName
     FROM coreIngredients AS foods
     LEFT JOIN preferredProducts ON ingredientId = foods.id AND householdId = ?
     LEFT JOIN products ON products.id = coalesce(productId, defaultProductId)
     WHERE foods.id = ?`,
    user.householdId,
    item.coreIngredientId,
  );
  if (!food) return;
  const wish = wishOf(item);
  const [words, word] = KEPT_LONGER.find(([written]) => written.test(wish)) ?? [];
  const isUsual =
    !words ||
    / or /.test(wish) ||
    words.test(food.productName ?? '') ||
    (food.daysUntilExpired ?? FRESH_FOR_DAYS) >= FRESH_FOR_DAYS;
  return isUsual
    ? food.productId
    : findOrCreateProduct(user, { productName: `${word} ${capitalized(food.name)}` });
}

/** What shops sell one by one. Twelve eggs are one carton, but six lemons are six lemons. */
const isSoldSingly = (categoryId: number | null) =>
  one(
    `SELECT 1 FROM productCategories AS shelf
     JOIN productCategories AS category ON category.id = shelf.parentId
     WHERE shelf.id = ? AND category.name IN ('Produce', 'Beverages', 'Adult Beverage')`,
    categoryId,
  ) !== undefined;

/** Returns how many pieces or packages an item asks for, or 0 if it only tells a weight. */
function countOf(item: ListItem) {
  const { quantity, unitName, shownCategoryId } = item;
  const isCounted =
    isCountedInPackages(item) ||
    SOLD_AS_ONE.has(unitName) ||
    (!unitName && isSoldSingly(shownCategoryId));
  return isCounted ? (quantity ?? 0) : 0;
}

/** Returns how many were bought. What recipes need was taken from what people have asked for. */
function numberBought(items: ListItem[]) {
  const [cooked, asked] = [true, false].map(isForRecipe =>
    items
      .filter(({ itemType }) => (itemType === 'RECIPE') === isForRecipe)
      .reduce((sum, item) => sum + countOf(item), 0),
  );
  return Math.max(Math.ceil(asked), Math.ceil(cooked), 1);
}

type BoughtProduct = { quantity: number; itemIds: number[] };

/**
 * Returns the products to add to the pantry, with their quantities and list items. Ingredients are
 * left out if a product of them was bought.
 */
export function productsBought(user: User, items: ListItem[]) {
  const bought = new Map<number, BoughtProduct>();
  const ingredientsAsProducts = new Map<number | null, BoughtProduct>();
  for (const { id, productId, quantity, coreIngredientId } of items) {
    if (!productId) continue;
    const product = bought.get(productId) ?? { quantity: 0, itemIds: [] };
    product.quantity += quantity ?? 1;
    product.itemIds.push(id);
    bought.set(productId, product);
    if (coreIngredientId) ingredientsAsProducts.set(coreIngredientId, product);
  }
  const others = items.filter(({ productId }) => !productId);
  for (const { id, coreIngredientId } of others) {
    ingredientsAsProducts.get(coreIngredientId)?.itemIds.push(id);
  }
  const byProduct = Map.groupBy(
    others.filter(({ coreIngredientId }) => !ingredientsAsProducts.has(coreIngredientId)),
    item => productFor(user, item) || findOrCreateProduct(user, { productName: item.title }),
  );
  for (const [productId, same] of byProduct) {
    const product = bought.get(productId) ?? { quantity: 0, itemIds: [] };
    product.quantity = Math.max(product.quantity, numberBought(same));
    product.itemIds.push(...same.map(({ id }) => id));
    bought.set(productId, product);
  }
  return bought;
}
