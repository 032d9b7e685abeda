import { all, column, run } from '../core/database/database.ts';
import type { Member } from '../core/graphql/context.ts';
import { productChangedItsKind } from '../pantry/purchaseChanges.ts';
import { leaveToOthers } from '../products/ownCopies.ts';
import { showAsFood } from '../shopping/findOrCreateProduct.ts';

/**
 * In earlier versions, whoever scanned an unknown barcode first described its product for everybody. Now
 * each household that has the product keeps it as its own.
 */
export function separateProducts() {
  const described = all<Member>(
    `SELECT products.id, householdId FROM products JOIN users ON users.id = publishedById
     WHERE upc NOT NULL`,
  );
  for (const { id, householdId } of described) leaveToOthers({ householdId }, id);
}

/** Users could choose a food for things that aren't any, such as toothpaste, and everybody's became that food. */
export function forgetFoodsOfThings() {
  const things = column<number>(
    'SELECT id FROM products WHERE publishedById IS NULL AND foodIsChosen',
  );
  run('UPDATE products SET coreIngredientId = NULL, foodIsChosen = 0 WHERE id IN ?', things);
  for (const id of things) productChangedItsKind(id);
}

/** The servers with these pictures learned who looked at them. */
export function forgetPicturesElsewhere() {
  const pictured = column<number>("SELECT id FROM products WHERE largeImageFile LIKE 'http%'");
  run('UPDATE products SET largeImageFile = NULL WHERE id IN ?', pictured);
  for (const id of pictured) showAsFood(id);
}
