import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { all } from '../core/database.ts';
import { databaseStep } from '../core/databaseUpdates.ts';
import { recipeChanged } from '../recipes/recipeFacts.ts';
import { updateNutrients } from './nutrients.ts';
import { tellNutritionOfAll } from './productNutrition.ts';

/** Changes with every figure in the table. */
const fingerprint = createHash('sha256')
  .update(readFileSync(new URL('foods.txt', import.meta.url)))
  .digest('hex')
  .slice(0, 12);

/** Runs at every start: what a database says of its products and recipes follows from today's figures. */
export function updateNutrition() {
  updateNutrients();
  databaseStep(`nutrition by table ${fingerprint}`, () => {
    tellNutritionOfAll();
    for (const { id } of all<{ id: number }>('SELECT id FROM recipes')) recipeChanged(id);
  });
}
