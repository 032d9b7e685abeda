import type { Household, User } from '../core/context.ts';
import { all, one } from '../core/database.ts';

// A purchase serves a core ingredient when its product is that ingredient (level 1), or one that may
// take its place: the higher the household's substitution level, the freer the exchange.
const EXACT = 1;
const SAME_KIND = 2;
const USUAL_LEVEL = 3;

export function toleratedLevel({ substitutionLevel }: Household, { id }: User) {
  const setting = one<{ disableSubstitutes: number }>(
    'SELECT disableSubstitutes FROM userSettings WHERE id = ?',
    id,
  );
  return setting?.disableSubstitutes ? EXACT : (substitutionLevel ?? USUAL_LEVEL);
}

type Widening = { substitutes?: boolean | null; parents?: boolean | null };

/** The ingredients themselves, with their close kin (`parents`) and all that may replace them (`substitutes`). */
export function ingredientsThatServe(
  { substitutionLevel }: Household,
  ingredientIds: (string | null)[],
  { substitutes, parents }: Widening,
) {
  const kin = parents ? SAME_KIND : EXACT;
  const level = substitutes ? Math.max(kin, substitutionLevel ?? USUAL_LEVEL) : kin;
  const wanted = ingredientIds.map(Number);
  const replacing = all<{ substituteId: number }>(
    `SELECT substituteId FROM ingredientSubstitutes
     WHERE ingredientId IN (SELECT value FROM json_each(?)) AND level <= ?`,
    JSON.stringify(wanted),
    level,
  );
  return [...wanted, ...replacing.map(({ substituteId }) => substituteId)];
}

/** The ids of all ingredients that a household can cook with. Takes the household's id and the level. */
export const INGREDIENTS_TO_COOK_WITH = `
  WITH held AS (
    SELECT DISTINCT coreIngredientId AS id FROM purchases JOIN products ON products.id = productId
    WHERE householdId = ? AND status = 'IN_STOCK' AND coreIngredientId NOT NULL
  )
  SELECT id FROM held
  UNION SELECT ingredientId FROM held JOIN ingredientSubstitutes ON substituteId = held.id WHERE level <= ?`;

// Every purchase in stock with every ingredient that it serves, and how well.
const MATCHES = `
  SELECT id, coreIngredientId AS ingredientId, ${EXACT} AS level, coreIngredientId, productId, expirationDate
  FROM stock WHERE householdId = ? AND coreIngredientId NOT NULL
  UNION ALL
  SELECT id, ingredientId, level, coreIngredientId, productId, expirationDate
  FROM stock JOIN ingredientSubstitutes ON substituteId = coreIngredientId
  WHERE householdId = ? AND level <= ?`;

export type IngredientHeld = {
  ingredientId: number;
  purchaseId: number;
  level: number;
  exactMatchCount: number;
  substitutionMatchCount: number;
};

/** For every ingredient that the household can cook with, the purchase to take: the preferred product, else the best match that expires first. */
export const ingredientsHeld = (household: Household, level: number) =>
  all<IngredientHeld>(
    `SELECT * FROM (
       SELECT matches.ingredientId, id AS purchaseId, level,
         sum(level = ${EXACT}) OVER everyMatch AS exactMatchCount,
         sum(level > ${EXACT}) OVER everyMatch AS substitutionMatchCount,
         row_number() OVER (
           PARTITION BY matches.ingredientId
           ORDER BY preferredProducts.productId IS NULL, level, coalesce(expirationDate, '9'), id
         ) AS place
       FROM (${MATCHES}) AS matches
       LEFT JOIN preferredProducts ON preferredProducts.householdId = ?
         AND preferredProducts.ingredientId = matches.ingredientId
         AND preferredProducts.productId = matches.productId
       WINDOW everyMatch AS (PARTITION BY matches.ingredientId)
     ) WHERE place = 1 ORDER BY ingredientId`,
    household.id,
    household.id,
    level,
    household.id,
  );

export type PurchaseMatch = { id: number; level: number };

/** The purchases that serve one ingredient, the best first. */
export const purchasesMatching = (household: Household, ingredientId: string, level: number) =>
  all<PurchaseMatch>(
    `SELECT id, level FROM (${MATCHES}) WHERE ingredientId = ?
     ORDER BY level, coalesce(expirationDate, '9'), id`,
    household.id,
    household.id,
    level,
    Number(ingredientId),
  );
