import type { Maybe } from '../core/utils/maybe';

/** The kinds of food that the filter offers ingredients of. */
export const INGREDIENT_CATEGORIES = ['Meat & Seafood', 'Produce', 'Dairy'];

export type CategorisedIngredient = {
  name: string;
  recipeIngredientCount?: Maybe<number>;
  defaultCategory?: Maybe<{ parent?: Maybe<{ name?: Maybe<string> }> }>;
};

/** The category's ingredients by how many recipe lines use them, the most used first. */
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

/** What no category lists: the chosen names first, then recent ones, each once. */
export const findOtherIngredients = (
  listed: readonly string[],
  chosen: readonly string[],
  recent: readonly Maybe<string>[],
) => [
  ...new Set([...chosen, ...recent].filter(name => !!name && !listed.includes(name)) as string[]),
];
