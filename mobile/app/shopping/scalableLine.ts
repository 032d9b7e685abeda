import type { Maybe } from '../core/utils/maybe';
import type { RecipeLine } from '../ingredients/recipeLine';

type Item = {
  recipeIngredient?: Maybe<RecipeLine>;
  unit?: Maybe<{ name: string; pluralName?: Maybe<string> }>;
};

/**
 * Returns the recipe's line for an item of the list, with both forms of its unit. A recipe for "1
 * can" needs "1 1/2 cans" when it is made larger.
 */
export function toScalableLine({ recipeIngredient, unit }: Item): RecipeLine | null | undefined {
  // The user may buy in another unit than the recipe's: a bag of flour for two cups.
  if (!unit || ![unit.name, unit.pluralName].includes(recipeIngredient?.unitName)) {
    return recipeIngredient;
  }
  return {
    ...recipeIngredient,
    unitOfMeasurement: {
      defaultAbbreviationSingular: unit.name,
      defaultAbbreviationPlural: unit.pluralName,
    },
  };
}
