import { all, column, one } from '../../core/database/database.ts';
import { type Sql, sql } from '../../core/database/sql.ts';
import type { User } from '../../core/graphql/context.ts';
import { type Content, FOODS, type Food, foodWithName, withAllMadeOf } from './catalog.ts';
import { FLESH, FROM_ANIMALS } from './claims.ts';
import { allIn } from './contents.ts';
import './contentsOfProducts.ts';

const remembered = ({ id }: User, question: 'ALLERGENS' | 'DIET_PREFERENCE') =>
  column<string>`
    SELECT value AS name FROM questionAnswers
    JOIN userSettings ON userSettings.id = userId, json_each(answerList)
    WHERE userId = ${id} AND question = ${question} AND rememberDietsAllergens`;

/** The user's allergens. They are always left out, unless the user removes them from a search. */
export const allergensOf = (user: User) => remembered(user, 'ALLERGENS');

const LEFT_OUT_BY_DIET: Record<string, readonly Content[]> = {
  Vegetarian: FLESH,
  Vegan: FROM_ANIMALS,
};

export type Avoided = { allergens?: string[]; diets?: string[]; foods?: string[] };

const dislikedBy = ({ id }: User) =>
  column<string>`
    SELECT name FROM dislikedIngredients JOIN coreIngredients ON coreIngredients.id = ingredientId
    WHERE userId = ${id}`;

const remembers = ({ id }: User) =>
  one`SELECT 1 FROM userSettings WHERE id = ${id} AND rememberDietsAllergens` !== undefined;

/** What the application filters by whenever the user looks for recipes. */
export const rememberedBy = (user: User): Avoided => (remembers(user) ? avoidedBy(user) : {});

/** What must never be offered in the place of another food: chicken broth to a vegetarian. */
export const avoidedBy = (user: User): Avoided => ({
  allergens: allergensOf(user),
  diets: remembered(user, 'DIET_PREFERENCE'),
  foods: dislikedBy(user),
});

/** What at least one of the members avoids, because all of them eat what the household plans. */
export function avoidedByAnyOf(members: User[]): Avoided {
  const avoided = members.map(avoidedBy);
  return {
    allergens: avoided.flatMap(({ allergens = [] }) => allergens),
    diets: avoided.flatMap(({ diets = [] }) => diets),
    foods: avoided.flatMap(({ foods = [] }) => foods),
  };
}

const contentsAvoided = ({ allergens = [], diets = [] }: Avoided): readonly string[] => [
  ...allergens,
  ...diets.flatMap(diet => LEFT_OUT_BY_DIET[diet] ?? []),
];

/**
 * Returns the ids of all core ingredients that contain or may contain something that the user
 * avoids.
 */
export function avoidedIngredientIds(avoided: Avoided) {
  const { foods = [] } = avoided;
  const contents = contentsAvoided(avoided);
  if (contents.length === 0 && foods.length === 0) return [];
  const unfit = FOODS.filter(food => allIn(food).some(content => contents.includes(content)));
  return column<number>`
    SELECT id FROM coreIngredients
    WHERE name IN ${[...withAllMadeOf(foods), ...unfit.map(({ name }) => name)]}`;
}

/**
 * Returns the ids of all core ingredients that contain an allergen or meat that this food lacks.
 */
export function ingredientIdsAddingTo(foodName: string | null | undefined) {
  const food = foodWithName(foodName ?? '');
  if (!food) return [];
  const contents = allIn(food);
  const isAdding = (other: Food) => other.contains.some(content => !contents.includes(content));
  return column<number>`
    SELECT id FROM coreIngredients WHERE name IN ${FOODS.filter(isAdding).map(({ name }) => name)}`;
}

/** Earlier versions haven't stored the contents, and it takes minutes to add all of them. */
const CONTENTS = sql`coalesce(contents, contentsOf(productName, isNote, name, ingredients))`;

type UnfitProducts = {
  /** Products that may contain something that the user avoids. They replace no other food. */
  asSubstitutes: number[];
  /** Those of them whose food doesn't contain it, such as yogurt with almonds. */
  asTheirFood: number[];
};

/**
 * Returns the ids of those products that may contain something that the user avoids, which can be
 * anything if their food is unknown. The SQL selects the ids of the products to look at.
 */
export function unfitProducts(avoided: Avoided, productIds: Sql): UnfitProducts {
  const { foods = [] } = avoided;
  const contents = contentsAvoided(avoided);
  if (contents.length === 0 && foods.length === 0) return { asSubstitutes: [], asTheirFood: [] };
  const disliked = new Set(withAllMadeOf(foods));
  const products = all<{ id: number; food: string | null; contained: string }>`
    SELECT products.id, name AS food, ${CONTENTS} AS contained FROM products
    LEFT JOIN coreIngredients ON coreIngredients.id = coreIngredientId
    WHERE products.id IN (${productIds})`.map(({ id, food, contained }) => {
    const known = food ? foodWithName(food) : undefined;
    const unfit = (JSON.parse(contained) as Content[]).filter(content =>
      contents.includes(content),
    );
    return {
      id,
      isUnfit: unfit.length > 0 || (foods.length > 0 && (!known || disliked.has(known.name))),
      addsUnfit: known && unfit.some(content => !allIn(known).includes(content)),
    };
  });
  return {
    asSubstitutes: products.filter(({ isUnfit }) => isUnfit).map(({ id }) => id),
    asTheirFood: products.filter(({ addsUnfit }) => addsUnfit).map(({ id }) => id),
  };
}
