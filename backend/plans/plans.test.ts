import assert from 'node:assert/strict';
import { test } from 'node:test';
import { all } from '../core/database.ts';
import '../core/testing.ts';

test('a template for a diet has nothing else in it', () => {
  const others = all(
    `SELECT plans.name, recipes.title FROM plans
     JOIN planItems ON planId = plans.id JOIN recipes ON recipes.id = recipeId
     WHERE currentState = 'TEMPLATE' AND diet NOT NULL AND NOT EXISTS (
       SELECT 1 FROM recipeTags
       WHERE recipeTags.recipeId = recipes.id AND kind = 'DIET' AND recipeTags.name = diet)`,
  );
  assert.deepEqual(others, []);
});
