import { all, changeRow, column, run } from '../core/database/database.ts';
import { productChangedItsKind } from '../pantry/productOfPurchase.ts';
import { leaveToOthers } from '../products/ownCopies.ts';
import { coreIngredientOfNote } from '../products/storedFoods.ts';
import type { Product } from '../products/tables.ts';
import { showAsFood } from '../shopping/findOrCreateProduct.ts';

/**
 * In earlier versions, whoever scanned an unknown barcode first described its product for
 * everybody. Now each household that has the product keeps it as its own.
 */
export function separateProducts() {
  const described = column<number>`
    SELECT id FROM products WHERE publishedById NOT NULL AND upc NOT NULL`;
  for (const id of described) leaveToOthers(id);
}

/**
 * Users could choose a food for things that aren't any, such as toothpaste, and
 * everybody's became that food.
 */
export function forgetFoodsOfThings() {
  const things = column<number>`
    SELECT id FROM products WHERE publishedById IS NULL AND foodIsChosen`;
  run`UPDATE products SET coreIngredientId = NULL, foodIsChosen = 0 WHERE id IN ${things}`;
  for (const id of things) productChangedItsKind(id);
}

/** The servers with these pictures learned who looked at them. */
export function forgetPicturesElsewhere() {
  const pictured = column<number>`SELECT id FROM products WHERE largeImageFile LIKE 'http%'`;
  run`UPDATE products SET largeImageFile = NULL WHERE id IN ${pictured}`;
  for (const id of pictured) showAsFood(id);
}

/**
 * In earlier versions, the pantry read a note again as if it were a title: "cheese for pizza"
 * became a frozen pizza. What came from the shopping list first and has only a name was made for a
 * note. It is read again with all stored texts, unless somebody has said what it is.
 */
export function* knowWhatWasANote() {
  run`
    UPDATE products SET isNote = 1
    WHERE publishedById NOT NULL AND coalesce(upc, brand, weight, ingredients) IS NULL AND (
      SELECT importSource FROM purchases LEFT JOIN invoices ON invoices.id = invoiceId
      WHERE productId = products.id ORDER BY purchases.id LIMIT 1) = 'SHOPPING_LIST'`;
  // What was only guessed counted as said.
  const said = all<Product>`SELECT * FROM products WHERE isNote AND foodIsChosen`;
  for (const { id, productName, coreIngredientId } of said) {
    const isGuess = coreIngredientOfNote(productName)?.id === coreIngredientId;
    if (isGuess) changeRow('products', id, { foodIsChosen: false });
    yield;
  }
}
