import type { Maybe } from '../core/utils/maybe';

/** The product categories whose ingredients are offered as filters. */
export const INGREDIENT_CATEGORIES = ['Meat & Seafood', 'Produce', 'Dairy'];

export type CategorisedIngredient = {
  name: string;
  recipeIngredientCount?: Maybe<number>;
  defaultCategory?: Maybe<{ parent?: Maybe<{ name?: Maybe<string> }> }>;
};

/** Returns the ingredients of a category that recipes use most often. */
export const findMostUsed = (
  ingredients: readonly CategorisedIngredient[],
  category: string,
  most?: number,
) =>
  ingredients
    .filter(({ defaultCategory }) => defaultCategory?.parent?.name === category)
    .sort((one, other) => (other.recipeIngredientCount ?? 0) - (one.recipeIngredientCount ?? 0))
    .slice(0, most)
    .map(({ name }) => name);

/** Returns the ingredients that no category lists: first the selected ones, then recent ones. */
export const findOtherIngredients = (
  listed: readonly string[],
  chosen: readonly string[],
  recent: readonly Maybe<string>[],
) => [
  ...new Set([...chosen, ...recent].filter(name => !!name && !listed.includes(name)) as string[]),
];
