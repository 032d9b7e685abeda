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
export const toScalableLine = ({ recipeIngredient, unit }: Item): RecipeLine | null | undefined =>
  recipeIngredient && {
    ...recipeIngredient,
    unitOfMeasurement: unit && {
      defaultAbbreviationSingular: unit.name,
      defaultAbbreviationPlural: unit.pluralName,
    },
  };
