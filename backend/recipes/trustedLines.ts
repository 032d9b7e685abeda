import { column, run } from '../core/database/database.ts';
import { recipeChanged } from './recipeFacts.ts';

/**
 * Finds the lines that earlier versions have stored for users who typed them. What was imported has
 * the address of its page or its kind, which copies only keep if there was a page.
 */
export function trustLinesOfWriters() {
  const written = column<number>`
    WITH RECURSIVE written(id, writer) AS (
      SELECT id, publishedById FROM recipes
      WHERE publishedById NOT NULL AND copiedFromId IS NULL
        AND importType IS NULL AND sourceUrl IS NULL AND publisher IS NULL
      UNION
      SELECT recipes.id, publishedById FROM recipes JOIN written ON written.id = copiedFromId
      WHERE (SELECT householdId FROM users WHERE id = publishedById) =
        (SELECT householdId FROM users WHERE id = writer)
    )
    SELECT id FROM written`;
  run`UPDATE recipeIngredients SET isTyped = 1 WHERE recipeId IN ${written}`;
  for (const id of column<number>`SELECT id FROM recipes WHERE publishedById NOT NULL`) {
    recipeChanged(id);
  }
}
