import type { MeasuredIngredient } from '../core/utils/ingredientAmounts';
import type { Maybe } from '../core/utils/maybe';
import { capitalizeEveryWordInString } from '../core/utils/text';
import type { PurchaseRecord } from '../products/purchaseRecord';

/** What the rows and sheets read of a recipe's line, whichever query it comes from. */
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

/** A purchase that serves an ingredient. */
export type MatchedPurchase = PurchaseRecord & {
  matchedSubstitutionLevel?: Maybe<number>;
  isMatchSubstitute?: Maybe<boolean>;
  product?: Maybe<{ id: string; coreIngredient?: Maybe<{ name?: Maybe<string> }> }>;
};

/** What the household has for one core ingredient. */
export type HeldIngredient = {
  id?: string;
  ingredient?: Maybe<{ id: string }>;
  isSubstitute?: Maybe<boolean>;
  substitutionLevel?: Maybe<number>;
  /** Purchases of the ingredient itself, and of what can replace it. */
  exactMatchCount?: Maybe<number>;
  substitutionMatchCount?: Maybe<number>;
  purchase?: Maybe<MatchedPurchase>;
};
export type HeldIngredientEdge = { node?: Maybe<HeldIngredient> };

/** Equal for lines that ask for the same amount of the same food. */
export const amountOfFood = ({ node }: { node: RecipeLine }) =>
  JSON.stringify([node.coreIngredient?.id, node.imperialUnitQuantity, node.unitName]);

export const nameOfLine = (line: RecipeLine) =>
  capitalizeEveryWordInString(line.baseIngredient ?? '');

/** The food's own name before the words of the recipe. */
export const nameOfFood = (line: RecipeLine) =>
  capitalizeEveryWordInString(line.coreIngredient?.name || line.baseIngredient || '');
