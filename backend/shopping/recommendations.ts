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
  all<CoreIngredient>(
    `SELECT foods.* FROM coreIngredients AS foods
     JOIN products AS standard ON standard.id = foods.defaultProductId
     LEFT JOIN (
       SELECT coreIngredientId, count(*) AS times FROM purchases
       JOIN products ON products.id = productId
       WHERE householdId = ?1 GROUP BY coreIngredientId
     ) AS bought ON bought.coreIngredientId = foods.id
     WHERE (times NOT NULL OR isCommon AND foods.id NOT IN ?3)
       AND foods.id NOT IN (
         SELECT coreIngredientId FROM stock WHERE householdId = ?1 AND coreIngredientId NOT NULL)
       AND foods.id NOT IN (
         SELECT coreIngredientId FROM listItems
         WHERE householdId = ?1 AND onTheList AND coreIngredientId NOT NULL
           AND (NOT completed OR tickedAt > ?4))
       AND foods.id NOT IN (SELECT ingredientId FROM dislikedIngredients WHERE userId = ?2)
     ORDER BY times DESC NULLS LAST, foods.id LIMIT ${MOST}`,
    user.householdId,
    user.id,
    avoidedIngredientIds(avoidedBy(user)),
    latestOldTick(),
  );
