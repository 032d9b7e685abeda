import { all, changeRow, one, run } from '../core/database.ts';
import { allergensIn, plantDietsOf } from './foodFacts.ts';

export function setTags(recipeId: number, kind: 'TECHNIQUE' | 'DIET', names: string[]) {
  for (const name of names) {
    run(
      'INSERT OR IGNORE INTO recipeTags (recipeId, kind, name) VALUES (?, ?, ?)',
      recipeId,
      kind,
      name,
    );
  }
}

type Line = { grams: number | null; quantity: number | null; food: string | null };

function classify(recipeId: number, lines: Line[]) {
  const foods = lines.flatMap(({ food }) => food ?? []);
  run(
    `DELETE FROM recipeTags
     WHERE recipeId = ? AND (kind = 'ALLERGEN' OR (kind = 'DIET' AND name IN ('Vegetarian', 'Vegan')))`,
    recipeId,
  );
  for (const allergen of allergensIn(foods)) {
    run(
      "INSERT INTO recipeTags (recipeId, kind, name) VALUES (?, 'ALLERGEN', ?)",
      recipeId,
      allergen,
    );
  }
  // A food that isn't known may contain anything, so such a recipe suits no diet for certain.
  if (foods.length > 0 && foods.length === lines.length) {
    setTags(recipeId, 'DIET', plantDietsOf(foods));
  }
}

/** So much of a recipe must have a known weight before its nutrition is worth telling. */
const KNOWN_SHARE = 0.8;

function weigh(recipeId: number, servings: number, lines: Line[]) {
  run('DELETE FROM recipeNutrients WHERE recipeId = ?', recipeId);
  const measured = lines.filter(({ quantity }) => quantity);
  const known = measured.filter(({ grams, food }) => grams && food);
  if (known.length === 0 || known.length < measured.length * KNOWN_SHARE) {
    return { calories: null, servingSizeInGrams: null, pricePerServing: null };
  }
  run(
    `INSERT INTO recipeNutrients (recipeId, nutrientId, value)
     SELECT recipeId, nutrientId, round(sum(grams * value / servingSizeInGrams) / ?, 1)
     FROM recipeIngredients AS line
     JOIN products ON products.id = (
       SELECT min(id) FROM products
       WHERE coreIngredientId = line.coreIngredientId AND servingSizeInGrams > 0 AND publishedById IS NULL)
     JOIN productNutrients ON productId = products.id
     WHERE recipeId = ? AND grams > 0 GROUP BY nutrientId`,
    servings,
    recipeId,
  );
  const calories = one<{ value: number }>(
    `SELECT value FROM recipeNutrients JOIN nutrients ON nutrients.id = nutrientId
     WHERE recipeId = ? AND name = 'Calories'`,
    recipeId,
  );
  const cost = one<{ dollars: number }>(
    `SELECT sum(grams * (
       SELECT min(price / quantityInGramsOrMl) FROM products
       WHERE coreIngredientId = line.coreIngredientId AND publishedById IS NULL)) AS dollars
     FROM recipeIngredients AS line WHERE recipeId = ?`,
    recipeId,
  );
  const grams = known.reduce((sum, line) => sum + (line.grams ?? 0), 0);
  return {
    calories: calories ? Math.round(calories.value) : null,
    servingSizeInGrams: Math.round(grams / servings),
    pricePerServing: cost?.dollars ? Math.round((cost.dollars / servings) * 100) / 100 : null,
  };
}

/** Brings up to date what follows from a recipe's contents: called after every change of one. */
export function recipeChanged(recipeId: number) {
  const lines = all<Line>(
    `SELECT grams, quantity, lower(name) AS food FROM recipeIngredients
     LEFT JOIN coreIngredients ON coreIngredients.id = coreIngredientId WHERE recipeId = ?`,
    recipeId,
  );
  const recipe = one<{ servings: number | null; steps: number }>(
    `SELECT servings, (SELECT count(*) FROM recipeDirections WHERE recipeId = recipes.id) AS steps
     FROM recipes WHERE id = ?`,
    recipeId,
  );
  classify(recipeId, lines);
  changeRow('recipes', recipeId, {
    ingredientCount: lines.length,
    directionCount: recipe?.steps,
    ...weigh(recipeId, recipe?.servings || 1, lines),
  });
  run('DELETE FROM recipeWords WHERE rowid = ?', recipeId);
  run(
    `INSERT INTO recipeWords (rowid, title, publisher, ingredients, tags)
     SELECT id, title, publisher,
       (SELECT group_concat(baseIngredient || ' ' || coalesce(name, ''), ' ') FROM recipeIngredients
        LEFT JOIN coreIngredients ON coreIngredients.id = coreIngredientId WHERE recipeId = recipes.id),
       concat_ws(' ',
         (SELECT name FROM courses WHERE id = courseId), (SELECT name FROM cuisines WHERE id = cuisineId),
         (SELECT group_concat(name, ' ') FROM recipeTags WHERE recipeId = recipes.id AND kind <> 'ALLERGEN'))
     FROM recipes WHERE id = ?`,
    recipeId,
  );
}
