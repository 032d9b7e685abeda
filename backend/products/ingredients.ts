import { acceptChange, type ChangeTime } from '../core/changes/changeTimes.ts';
import { all, column, run } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import { wholeList } from '../core/graphql/connections.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { idsOf } from '../core/refusals/ids.ts';
import { PLAIN_NAMES } from '../foods/aboutFood.ts';
import { foodWithName, withBroader } from '../foods/whichFood.ts';
import { ingredientById } from './productNodes.ts';
import type { CoreIngredient, Unit } from './tables.ts';

type DislikedIngredient = { id: number; ingredientId: number };

/** What users write has no influence on what others are offered first. */
const WITH_USES = sql`
  SELECT coreIngredients.*, ifnull(inRecipes.uses, 0) + ifnull(inProducts.uses, 0) AS uses
  FROM coreIngredients
  LEFT JOIN (
    SELECT coreIngredientId AS id, count(*) AS uses
    FROM recipeIngredients JOIN recipes ON recipes.id = recipeId AND publishedById IS NULL GROUP BY 1
  ) AS inRecipes USING (id)
  LEFT JOIN (
    SELECT coreIngredientId AS id, count(*) AS uses
    FROM products WHERE publishedById IS NULL AND NOT isLookedUp GROUP BY 1
  ) AS inProducts USING (id)
  ORDER BY length(name), name`;

/**
 * Returns the common ingredients first, because the application suggests the first that match a
 * typed text. A food is also used where its kinds are: chicken comes before chicken broth.
 */
function allIngredients() {
  const ingredients = all<CoreIngredient & { uses: number }>`${WITH_USES}`;
  const usesOf = new Map<string, number>();
  for (const { name, uses } of ingredients) {
    const food = foodWithName(name);
    const names = food ? withBroader(food).map(broader => broader.name) : [];
    for (const used of new Set([name, ...names])) {
      usesOf.set(used, (usesOf.get(used) ?? 0) + uses);
    }
  }
  const uses = ({ name }: CoreIngredient) => usesOf.get(PLAIN_NAMES.get(name)?.name ?? name) ?? 0;
  return ingredients.sort((one, other) => uses(other) - uses(one));
}

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    DislikedIngredientNode: DislikedIngredient;
  }
}

/** Returns those ingredients about which the user hasn't decided later on another device. */
function acceptedIngredients(userId: number, ids: number[], changeTime: ChangeTime) {
  const existing = column<number>`SELECT id FROM coreIngredients WHERE id IN ${ids}`;
  return acceptChange('dislikedIngredients', existing, `of user ${userId}`, changeTime);
}

export const ingredientResolvers = defineResolvers({
  Query: {
    units: () => wholeList(all<Unit>`SELECT * FROM units ORDER BY id`),
    allIngredients(_, __, context) {
      context.requireUser();
      return wholeList(allIngredients());
    },
    userDislikedIngredientsIngredients: (_, __, context) =>
      wholeList(
        all<DislikedIngredient>`
          SELECT * FROM dislikedIngredients WHERE userId = ${context.requireUser().id}`,
      ),
  },
  DislikedIngredientNode: {
    ingredient: disliked => ingredientById(disliked.ingredientId),
  },
  Mutation: {
    addDislikedIngredients(_, { ingredientIds }, context) {
      const { id } = context.requireUser();
      run`
        INSERT OR IGNORE INTO dislikedIngredients (userId, ingredientId)
        SELECT ${id}, value
        FROM json_each(${acceptedIngredients(id, idsOf(ingredientIds), context.changeTime)})`;
    },
    removeDislikedIngredients(_, { ingredientIds, removeAll }, context) {
      const { id } = context.requireUser();
      const accepted = acceptedIngredients(id, idsOf(ingredientIds), context.changeTime);
      run`
        DELETE FROM dislikedIngredients
        WHERE userId = ${id} AND (${Boolean(removeAll)} OR ingredientId IN ${accepted})`;
    },
  },
});
