import { wholeList } from '../core/connections.ts';
import { all, run } from '../core/database.ts';
import { success } from '../core/errors.ts';
import { idsOf } from '../core/ids.ts';
import { defineResolvers } from '../core/resolvers.ts';
import { ingredientById } from './productNodes.ts';
import type { CoreIngredient, Unit } from './tables.ts';

type DislikedIngredient = { id: number; ingredientId: number };

/** The common ones come first, because the application suggests the first that match a typed text. */
const ALL_INGREDIENTS = `
  SELECT coreIngredients.* FROM coreIngredients
  LEFT JOIN (SELECT coreIngredientId AS id, count(*) AS uses FROM recipeIngredients GROUP BY 1)
    AS inRecipes USING (id)
  LEFT JOIN (SELECT coreIngredientId AS id, count(*) AS uses FROM products GROUP BY 1)
    AS inProducts USING (id)
  ORDER BY ifnull(inRecipes.uses, 0) + ifnull(inProducts.uses, 0) DESC, length(name), name`;

declare module '../core/resolvers.ts' {
  interface Rows {
    DislikedIngredientNode: DislikedIngredient;
  }
}

export const ingredientResolvers = defineResolvers({
  Query: {
    units: () => wholeList(all<Unit>('SELECT * FROM units ORDER BY id')),
    allIngredients(_, __, context) {
      context.requireUser();
      return wholeList(all<CoreIngredient>(ALL_INGREDIENTS));
    },
    userDislikedIngredientsIngredients: (_, __, context) =>
      wholeList(
        all<DislikedIngredient>(
          'SELECT * FROM dislikedIngredients WHERE userId = ?',
          context.requireUser().id,
        ),
      ),
  },
  DislikedIngredientNode: {
    ingredient: disliked => ingredientById(disliked.ingredientId),
  },
  Mutation: {
    addDislikedIngredients(_, { ingredientIds }, context) {
      run(
        `INSERT OR IGNORE INTO dislikedIngredients (userId, ingredientId)
         SELECT ?, id FROM coreIngredients WHERE id IN (SELECT value FROM json_each(?))`,
        context.requireUser().id,
        JSON.stringify(idsOf(ingredientIds)),
      );
      return success;
    },
    removeDislikedIngredients(_, { ingredientIds, removeAll }, context) {
      run(
        `DELETE FROM dislikedIngredients
         WHERE userId = ? AND (? OR ingredientId IN (SELECT value FROM json_each(?)))`,
        context.requireUser().id,
        Boolean(removeAll),
        JSON.stringify(idsOf(ingredientIds)),
      );
      return success;
    },
  },
});
