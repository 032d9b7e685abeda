import assert from 'node:assert/strict';
import { existsSync } from 'node:fs';
import { test } from 'node:test';
import { all, run } from '../../core/database/database.ts';
import '../../core/testing/testing.ts';
import { RECIPES } from './index.ts';
import { updateRecipes } from './seedRecipes.ts';

type Facts = { title: string; calories: number; carbohydrates: number; diets: string };

/**
 * Anything outside this range would be a mistake in an amount, a weight or the number of servings.
 */
const CALORIES_OF_A_SERVING = [60, 1000];
const MOST_CARBOHYDRATES: Record<string, number> = { Keto: 20, 'Low Carb': 30 };

test('the calories and carbohydrates of the recipes are plausible for their diets', () => {
  const recipes = all<Facts>(
    `SELECT title, calories,
       (SELECT value FROM recipeNutrients JOIN nutrients ON nutrients.id = nutrientId
        WHERE recipeId = recipes.id AND name = 'Carbohydrates') AS carbohydrates,
       (SELECT group_concat(name) FROM recipeTags WHERE recipeId = recipes.id AND kind = 'DIET') AS diets
     FROM recipes`,
  );
  assert.equal(recipes.length, RECIPES.length);
  const [least, most] = CALORIES_OF_A_SERVING;
  const doubtful = recipes.filter(
    ({ calories, carbohydrates, diets }) =>
      calories < least ||
      calories > most ||
      Object.entries(MOST_CARBOHYDRATES).some(
        ([diet, grams]) => diets?.split(',').includes(diet) && carbohydrates > grams,
      ),
  );
  assert.deepEqual(doubtful, []);
});

test('each ingredient of a recipe is connected to a step', () => {
  const hidden = all(
    `SELECT title, rawIngredientString FROM recipes
     JOIN recipeIngredients AS line ON recipeId = recipes.id
     WHERE line.id NOT IN (SELECT recipeIngredientId FROM directionIngredients)
       -- The screen only shows one of several equal lines.
       OR rawIngredientString IN (SELECT rawIngredientString FROM recipeIngredients
                                  WHERE recipeId = recipes.id AND id < line.id)`,
  );
  assert.deepEqual(hidden, []);
});

test('every recipe has its pictures, in both sizes', () => {
  const files = RECIPES.flatMap(({ pictures }) => pictures).flatMap(name => [
    `${name}.webp`,
    `small/${name}.webp`,
  ]);
  const folder = new URL('../../static/recipes/', import.meta.url);
  assert.deepEqual(
    files.filter(file => !existsSync(new URL(file, folder))),
    [],
  );
});

test('an older database gets the recipes that are new, and no second copy of the others', () => {
  const titles = () => all('SELECT title FROM recipes ORDER BY title');
  const before = titles();
  run("DELETE FROM recipes WHERE title = 'Smash Burgers'");
  updateRecipes();
  assert.deepEqual(titles(), before);
});
