import type { MeasuredIngredient } from '../core/amounts/ingredientAmounts';
import type { Maybe } from '../core/utils/maybe';
import { capitalizeEveryWordInString } from '../core/utils/text';
import type { PurchaseRecord } from '../products/purchaseRecord';

/** The fields of a recipe's ingredient that rows and sheets read, whichever query returned it. */
export type RecipeLine = MeasuredIngredient & {
  id?: string;
  baseIngredient?: Maybe<string>;
  rawIngredientString?: Maybe<string>;
  preparationNotes?: Maybe<string>;
  coreIngredient?: Maybe<{
    id: string;
    name?: Maybe<string>;
    imageFile?: Maybe<string>;
    defaultProductId?: Maybe<string>;
  }>;
  recipe?: Maybe<{ imageFile?: Maybe<string> }>;
};

/** A purchase that can be used for an ingredient. */
export type MatchedPurchase = PurchaseRecord & {
  matchedSubstitutionLevel?: Maybe<number>;
  isMatchSubstitute?: Maybe<boolean>;
  product?: Maybe<{ id: string; coreIngredient?: Maybe<{ name?: Maybe<string> }> }>;
};

/** The household's purchases for one core ingredient. */
export type HeldIngredient = {
  id?: string;
  ingredient?: Maybe<{ id: string }>;
  isSubstitute?: Maybe<boolean>;
  substitutionLevel?: Maybe<number>;
  /** The number of purchases that are the ingredient itself, and of those that can replace it. */
  exactMatchCount?: Maybe<number>;
  substitutionMatchCount?: Maybe<number>;
  purchase?: Maybe<MatchedPurchase>;
};
export type HeldIngredientEdge = { node?: Maybe<HeldIngredient> };

/** A key that is equal for ingredients with the same amount of the same food. */
export const amountOfFood = ({ node }: { node: RecipeLine }) =>
  JSON.stringify([node.coreIngredient?.id, node.imperialUnitQuantity, node.unitName]);

export const nameOfLine = (line: RecipeLine) =>
  capitalizeEveryWordInString(line.baseIngredient ?? '');

/** The name of the food or, if it is unknown, the words of the recipe. */
export const nameOfFood = (line: RecipeLine) =>
  capitalizeEveryWordInString(line.coreIngredient?.name || line.baseIngredient || '');
