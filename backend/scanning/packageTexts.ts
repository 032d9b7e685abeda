import { all, changeRow } from '../core/database/database.ts';
import { plain } from '../recipes/pageText.ts';

export const SOURCE =
  'What is written here comes from Open Food Facts (openfoodfacts.org), a free database made by volunteers. Please check allergens on the package.';

/**
 * Returns a text of Open Food Facts as people read it. Volunteers mark allergens: "_milk_ powder".
 */
export const packageText = (text: string) => plain(text).replaceAll('_', '');

/** Earlier versions stored the texts as they came. */
export function mendPackageTexts() {
  const lookedUp = all<{ id: number; ingredients: string | null }>`
    SELECT id, ingredients FROM products
    WHERE description LIKE 'What is written here comes from <a href=%'`;
  for (const { id, ingredients } of lookedUp) {
    changeRow('products', id, {
      description: SOURCE,
      ingredients: ingredients && packageText(ingredients),
    });
  }
}
