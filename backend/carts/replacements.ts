import { allergensOfMembers } from '../accounts/allergens.ts';
import { db } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import type { User } from '../core/graphql/context.ts';
import { avoidedBy, ingredientIdsAddingTo } from '../foods/aboutFood.ts';
import { FOODS } from '../foods/whichFood.ts';
import { foodNameWithId } from '../products/storedFoods.ts';
import type { Product } from '../products/tables.ts';
import { contentsOfFood, sold, withoutAvoided } from './offers.ts';

/** Sorts after all substitution levels. */
const FARTHEST = 9;

const PLACES = new Map(FOODS.map(({ name }, place) => [name, place]));

// The catalog lists similar foods side by side: corn flakes are closer to granola than rice is.
db.function('placeInCatalog', { deterministic: true }, name => PLACES.get(String(name)) ?? null);

/**
 * Returns possible replacements for a product: first of the same food, then its substitutes, then
 * others of the same category, unless they contain something else: nobody takes butter for eggs.
 */
function productsLike({ coreIngredientId: food, categoryId }: Product) {
  const name = foodNameWithId(food);
  return sold(sql`
    (coreIngredientId = ${food}
      OR (categoryId = ${categoryId}
        AND coalesce(coreIngredientId NOT IN ${ingredientIdsAddingTo(name)}, TRUE))
      OR coreIngredientId IN (
        SELECT substituteId FROM ingredientSubstitutes WHERE ingredientId = ${food}))
    ORDER BY coreIngredientId IS NOT ${food}, coalesce((
      SELECT level + place / 100.0 FROM ingredientSubstitutes
      WHERE ingredientId = ${food} AND substituteId = coreIngredientId
    ), ${FARTHEST}), (
      SELECT abs(placeInCatalog(name) - placeInCatalog(${name})) FROM coreIngredients AS foods
      WHERE foods.id = coreIngredientId
    ), id`);
}

/**
 * Returns the replacements that fit the user's diet and the allergies of all members. Whoever buys
 * something else than they eat themselves is offered more of it: other milk for milk. `wanted` is
 * missing if the cart contains what was asked for.
 */
export function replacementsFor(user: User, product?: Product, wanted = product) {
  const { diets, foods } = avoidedBy(user);
  const isForOthers = wanted && withoutAvoided([wanted], { diets, foods }).length === 0;
  const contents = contentsOfFood(wanted?.coreIngredientId);
  const allergens = allergensOfMembers(user.householdId).filter(name => !contents.includes(name));
  const alike = wanted ? productsLike(wanted) : [];
  const replacements = alike.filter(({ id }) => id !== product?.id);
  return withoutAvoided(replacements, { allergens, ...(!isForOthers && { diets, foods }) });
}
