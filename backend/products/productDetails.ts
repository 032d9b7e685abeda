import { isTooLong, TEXT_TOO_LONG } from '../accounts/accounts.ts';
import { one, scalar } from '../core/database/database.ts';
import { refuse } from '../core/refusals/errors.ts';
import { categoryOfGoods, foodOfProduct } from '../foods/whichFood.ts';
import { coreIngredientOf, coreIngredientOfNote } from './storedFoods.ts';
import type { Product, Unit } from './tables.ts';

export function nameOf({ productName, brand }: { productName: string; brand?: string | null }) {
  if (!productName.trim()) refuse('A product needs a name');
  if (isTooLong(productName) || isTooLong(brand)) refuse(TEXT_TOO_LONG);
  return { productName: productName.trim(), brand: brand?.trim() ?? brand };
}

/** In grams: a thousand kilograms. */
export const LARGEST_SIZE = 1_000_000;

export type Size = { weight?: number | null; unit?: string | null };

/**
 * Returns the size as it was entered, and in grams or millilitres. The application sends "" or
 * "Null" for no unit.
 */
export function sizeOf(entered: Size, before?: Product) {
  const { weight = before?.weight, unit: name } = entered;
  if (weight != null && !(weight >= 0 && weight <= LARGEST_SIZE))
    refuse('Please check the size of the package');
  const unit =
    name === undefined
      ? one<Unit>`SELECT * FROM units WHERE id = ${before?.defaultUnitId}`
      : one<Unit>`SELECT * FROM units WHERE name = ${name}`;
  const quantity = weight && unit?.gramsOrMl ? weight * unit.gramsOrMl : null;
  const isNewSize = quantity !== (before?.quantityInGramsOrMl ?? null);
  return {
    weight,
    quantityInGramsOrMl: quantity,
    defaultUnitId: unit?.id ?? null,
    ...(isNewSize && servingsIn(quantity, before?.servingSizeInGrams)),
  };
}

/**
 * Returns how many servings a package contains. `size` is the package's, in grams or millilitres.
 */
export function servingsIn(size: number | null, servingSize?: number | null) {
  const servings = size && servingSize ? Math.max(1, Math.round(size / servingSize)) : null;
  return { servings, servingsPerContainer: servings };
}

/**
 * Returns the food and the category that a title tells. The user can correct them in the next
 * steps.
 */
export function kindOfTitle(productName: string) {
  const recognised = foodOfProduct(productName);
  const ingredient = recognised?.isSure ? coreIngredientOf(recognised.food) : undefined;
  // The user chooses the food of a product among those of this category.
  const category = categoryOfGoods(productName) ?? recognised?.food.section.subcategory;
  const other = scalar<number>`
    SELECT id FROM productCategories WHERE name = ${category ?? 'Other Groceries'}
    AND parentId NOT NULL`;
  return {
    coreIngredientId: ingredient?.id ?? null,
    categoryId: ingredient?.defaultCategoryId ?? other ?? null,
  };
}

/**
 * Returns the food and the category of a product. If it was bought for a note, the note tells them:
 * "cheese for pizza" is cheese, although a shop would sell a pizza under this title.
 */
export function kindOfProduct({ productName, isNote }: Pick<Product, 'productName' | 'isNote'>) {
  const food = isNote ? coreIngredientOfNote(productName) : undefined;
  if (food) return { coreIngredientId: food.id, categoryId: food.defaultCategoryId };
  const kind = kindOfTitle(productName);
  return isNote ? { ...kind, coreIngredientId: null } : kind;
}
