import { addRow, all, changeRow, column, one, run } from '../core/database/database.ts';
import { type Sql, sql } from '../core/database/sql.ts';
import { roundToCents } from '../core/roundToCents.ts';
import {
  allergensAmong,
  contentsOfLine,
  EVERYTHING,
  foodsBeside,
  plantDietsFor,
} from '../foods/aboutFood.ts';
import { HARDLY_NOTICED } from '../foods/replacements.ts';
import { foodWithName, searchText } from '../foods/whichFood.ts';
import type { FoodLine } from '../nutrition/eatenGrams.ts';
import { nutrientId } from '../nutrition/nutrients.ts';
import { nutritionOf } from '../nutrition/recipeNutrition.ts';
import { alsoCalled } from './classification.ts';
import type { RecipeIngredient } from './tables.ts';

/**
 * "FOOD" tags name what the lines mention besides their ingredients, and count only for those who
 * avoid it. The "UNSURE" ones are for the household that has written the recipe: it knows what is
 * in the lines that nobody else recognises, but not in those that it has imported or copied.
 */
type TagKind = 'TECHNIQUE' | 'DIET' | 'UNSURE_DIET' | 'ALLERGEN' | 'UNSURE_ALLERGEN' | 'FOOD';

export function setTags(recipeId: number, kind: TagKind, names: string[]) {
  for (const name of names) {
    run`
      INSERT OR IGNORE INTO recipeTags (recipeId, kind, name) VALUES (${recipeId}, ${kind}, ${name})`;
  }
}

/**
 * Selects whether a copied recipe has ingredients that the original lacks. They may not fit its
 * other diets, such as Keto.
 */
const hasFoodAdded = (recipeId: number) => sql`EXISTS (
  SELECT 1 FROM recipes JOIN recipeIngredients ON recipeId = recipes.id
  WHERE recipes.id = ${recipeId} AND copiedFromId NOT NULL AND coalesce(coreIngredientId, 0) NOT IN (
    SELECT coalesce(coreIngredientId, 0) FROM recipeIngredients WHERE recipeId = copiedFromId))`;

type StoredLine = FoodLine & Pick<RecipeIngredient, 'isTyped'>;

/** Returns what a recipe may contain, and what else it may contain for all but its writers. */
function contentsOfRecipe(lines: StoredLine[], mayLackIngredients: boolean) {
  const contents = lines.map(({ text, food, isTyped }) => {
    const { contained, unsure } = contentsOfLine(text, food ? foodWithName(food) : undefined);
    return isTyped ? { contained, unsure } : { contained: [...contained, ...unsure], unsure: [] };
  });
  return {
    contained: [
      ...contents.flatMap(line => line.contained),
      ...(mayLackIngredients ? EVERYTHING : []),
    ],
    // Without a list of ingredients, a recipe may contain anything.
    unsure: lines.length > 0 ? contents.flatMap(line => line.unsure) : EVERYTHING,
  };
}

function classify(recipeId: number, lines: StoredLine[], mayLackIngredients: boolean) {
  const { contained, unsure } = contentsOfRecipe(lines, mayLackIngredients);
  run`
    DELETE FROM recipeTags
    WHERE recipeId = ${recipeId} AND (
      kind IN ('ALLERGEN', 'UNSURE_ALLERGEN', 'UNSURE_DIET', 'FOOD')
      OR kind = 'DIET' AND (name IN ('Vegetarian', 'Vegan') OR ${hasFoodAdded(recipeId)}))`;
  setTags(recipeId, 'ALLERGEN', allergensAmong(contained));
  setTags(recipeId, 'UNSURE_ALLERGEN', allergensAmong(unsure));
  setTags(recipeId, 'DIET', plantDietsFor([...contained, ...unsure]));
  setTags(recipeId, 'UNSURE_DIET', plantDietsFor(contained));
  const beside = lines.flatMap(({ text, food }) =>
    foodsBeside(text, food ? foodWithName(food) : undefined),
  );
  setTags(
    recipeId,
    'FOOD',
    beside.map(({ name }) => name),
  );
}

/** Rounds to a tenth of a milligram, which is less than the nutrition card shows. */
const rounded = (amount: number) => Math.round(amount * 1e4) / 1e4;

/** Stores the nutrients of a serving, as far as they are known. */
function weigh(recipeId: number, servings: number | null, lines: FoodLine[]) {
  const { perServing, gramsPerServing } = nutritionOf(lines, servings);
  const price = priceOf(recipeId);
  run`DELETE FROM recipeNutrients WHERE recipeId = ${recipeId}`;
  for (const [name, value] of Object.entries(perServing)) {
    addRow('recipeNutrients', { recipeId, nutrientId: nutrientId(name), value: rounded(value) });
  }
  return {
    calories: perServing.Calories === undefined ? null : Math.round(perServing.Calories),
    servingSizeInGrams: gramsPerServing && Math.round(gramsPerServing),
    pricePerServing: price && gramsPerServing && servings && roundToCents(price / servings),
  };
}

/**
 * The smallest part of a recipe's weight whose price must be known, since the rest may cost most.
 */
const LEAST_PRICED = 0.9;

const priceOfFood = (condition: Sql) => sql`
  (SELECT min(price / quantityInGramsOrMl) FROM products INDEXED BY pricesByIngredient
   WHERE publishedById IS NULL AND ${condition})`;

/**
 * Returns the cost of the ingredients in dollars, each at the price of the cheapest product, or of
 * the most similar food that shops sell. Returns null if too many prices are unknown.
 */
function priceOf(recipeId: number) {
  const cost = one<{ dollars: number; priced: number }>`
    SELECT sum(grams * price) AS dollars, sum(iif(price, grams, 0)) / sum(grams) AS priced
    FROM (SELECT grams,
      coalesce(
        ${priceOfFood(sql`coreIngredientId = line.coreIngredientId`)},
        ${priceOfFood(sql`coreIngredientId IN (
          SELECT substituteId FROM ingredientSubstitutes
          WHERE ingredientId = line.coreIngredientId AND level <= ${HARDLY_NOTICED})`)}) AS price
      FROM recipeIngredients AS line WHERE recipeId = ${recipeId})`;
  return cost && cost.priced >= LEAST_PRICED ? cost.dollars : null;
}

const labelsOf = (recipeId: number) =>
  column<string>`
    SELECT courses.name FROM recipes JOIN courses ON courses.id = courseId
    WHERE recipes.id = ${recipeId}
    UNION SELECT cuisines.name FROM recipes JOIN cuisines ON cuisines.id = cuisineId
    WHERE recipes.id = ${recipeId}
    UNION SELECT name FROM recipeTags WHERE recipeId = ${recipeId} AND kind IN ('TECHNIQUE', 'DIET')`;

const foodLinesOf = (recipeId: number) =>
  all<StoredLine>`
    SELECT grams, quantity, unit, section, rawIngredientString AS text, lower(name) AS food, isTyped
    FROM recipeIngredients
    LEFT JOIN coreIngredients ON coreIngredients.id = coreIngredientId WHERE recipeId = ${recipeId}`;

/** Returns the lines with unknown nutrients, because of which the recipe has no calories. */
export const linesWithoutNutrition = (recipeId: number) =>
  nutritionOf(foodLinesOf(recipeId), 1).missing;

/** Gives a recipe with the same contents what is computed from them, except for its tags. */
export function copyFacts(from: number, to: number) {
  run`
    INSERT INTO recipeNutrients (recipeId, nutrientId, value)
    SELECT ${to}, nutrientId, value FROM recipeNutrients WHERE recipeId = ${from}`;
  run`
    INSERT INTO recipeWords (rowid, title, publisher, ingredients, tags)
    SELECT ${to}, title, publisher, ingredients, tags FROM recipeWords WHERE rowid = ${from}`;
}

const timesChanged = new Map<number, number>();

/** Changes with a recipe's contents, for whoever remembers what they have computed from them. */
export const versionOfRecipe = (recipeId: number) => timesChanged.get(recipeId) ?? 0;

/**
 * Updates everything that is computed from a recipe's contents. Called after every change of them.
 */
export function recipeChanged(recipeId: number) {
  timesChanged.set(recipeId, versionOfRecipe(recipeId) + 1);
  const lines = foodLinesOf(recipeId);
  const recipe = one<{ servings: number | null; mayLackIngredients: number; steps: number }>`
    SELECT servings, mayLackIngredients,
      (SELECT count(*) FROM recipeDirections WHERE recipeId = recipes.id) AS steps
    FROM recipes WHERE id = ${recipeId}`;
  classify(recipeId, lines, Boolean(recipe?.mayLackIngredients));
  changeRow('recipes', recipeId, {
    // Water isn't counted.
    ingredientCount: lines.filter(({ food }) => food !== 'water').length,
    directionCount: recipe?.steps,
    ...weigh(recipeId, recipe?.servings ?? null, lines),
  });
  const foods = lines.map(({ food }) => `${searchText(food ?? '')} `).join('');
  const labels = labelsOf(recipeId).map(alsoCalled).join(' ');
  run`DELETE FROM recipeWords WHERE rowid = ${recipeId}`;
  run`
    INSERT INTO recipeWords (rowid, title, publisher, ingredients, tags)
    SELECT id, title, publisher, concat(${foods}, (
      SELECT group_concat(baseIngredient, ' ') FROM recipeIngredients WHERE recipeId = recipes.id
    )), ${labels}
    FROM recipes WHERE id = ${recipeId}`;
}
