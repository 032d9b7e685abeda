import { all } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { avoidedBy, avoidedIngredientIds } from '../foods/aboutFood.ts';
import type { CoreIngredient } from '../products/tables.ts';
import { latestOldTick } from './listItems.ts';

const MOST = 30;

/**
 * Returns what the household buys most often, then what most households have and the user eats. It
 * leaves out what is in the pantry or on the list.
 */
export const recommendedIngredients = (user: User) =>
  all<CoreIngredient>`
    SELECT foods.* FROM coreIngredients AS foods
    JOIN products AS standard ON standard.id = foods.defaultProductId
    LEFT JOIN (
      SELECT coreIngredientId, count(*) AS times FROM purchases
      JOIN products ON products.id = productId
      WHERE householdId = ${user.householdId} GROUP BY coreIngredientId
    ) AS bought ON bought.coreIngredientId = foods.id
    WHERE (times NOT NULL OR isCommon AND foods.id NOT IN ${avoidedIngredientIds(avoidedBy(user))})
      AND foods.id NOT IN (
        SELECT coreIngredientId FROM stock WHERE householdId = ${user.householdId}
        AND coreIngredientId NOT NULL)
      AND foods.id NOT IN (
        SELECT coreIngredientId FROM listItems
        WHERE householdId = ${user.householdId} AND onTheList AND coreIngredientId NOT NULL
          AND (NOT completed OR tickedAt > ${latestOldTick()}))
      AND foods.id NOT IN (SELECT ingredientId FROM dislikedIngredients WHERE userId = ${user.id})
    ORDER BY times DESC NULLS LAST, foods.id LIMIT ${MOST}`;
