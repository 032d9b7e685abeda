import assert from 'node:assert/strict';
import { test } from 'node:test';
import { userByEmail } from '../accounts/accounts.ts';
import { addRow, all, run } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { idOf } from '../core/testing/testing.ts';
import { addPurchases } from '../pantry/purchases.ts';
import { createProduct } from '../products/newProducts.ts';
import { rereadStoredTexts } from './rereadStoredTexts.ts';
import { forgetFoodsOfThings, knowWhatWasANote, separateProducts } from './separateProducts.ts';

const [nora, grace] = ['nora', 'grace'].map(
  name => userByEmail(`${name}@larderix.example`) as User,
);

test('after an update, each household has its own product of a barcode that one of them had named', () => {
  const { id } = createProduct(nora, { productName: 'Plum Jam', barcodeScanUpc: '4006381333931' });
  for (const user of [nora, grace]) addPurchases(user, [id]);
  separateProducts();
  const held = all<{ name: string; owner: number }>(
    `SELECT productName AS name, publishedById AS owner
     FROM purchases JOIN products ON products.id = productId
     WHERE upc = '4006381333931' ORDER BY purchases.id`,
  );
  assert.deepEqual(
    held.map(({ name, owner }) => [name, owner]),
    [
      ['Plum Jam', nora.id],
      ['Plum Jam', grace.id],
    ],
  );
});

test('what one user had counted as food for everybody isn’t food any more', () => {
  run(
    `UPDATE products SET foodIsChosen = 1, coreIngredientId = (
       SELECT id FROM coreIngredients WHERE name = 'milk') WHERE productName = 'Toothpaste'`,
  );
  forgetFoodsOfThings();
  const [{ food }] = all<{ food: number | null }>(
    "SELECT coreIngredientId AS food FROM products WHERE productName = 'Toothpaste'",
  );
  assert.equal(food, null);
});

test('what earlier versions took a note for is corrected, unless somebody has said what it is', () => {
  const products = [
    { name: 'unsweetened almand milk', before: 'milk', after: 'almond milk' },
    { name: 'mozarella for pizza', before: 'paneer', isSaid: true, after: 'paneer' },
    { name: 'Cheese for Pizza', before: 'frozen pizza', isOrdered: true, after: 'frozen pizza' },
  ];
  const ids = products.map(({ name: productName, before, isSaid, isOrdered }) => {
    const { id } = createProduct(nora, { productName });
    run`
      UPDATE products
      SET coreIngredientId = ${idOf('coreIngredients', 'name', before)},
      foodIsChosen = ${Boolean(isSaid)}, largeImageFile = 'emoji/1f355.webp'
      WHERE id = ${id}`;
    const invoiceId = addRow('invoices', {
      householdId: nora.householdId,
      userId: nora.id,
      importSource: isOrdered ? 'STORE' : 'SHOPPING_LIST',
      recordedAt: new Date().toISOString(),
    });
    addPurchases(nora, [id], { invoiceId });
    return id;
  });
  for (const _ of knowWhatWasANote());
  run("DELETE FROM databaseSteps WHERE name LIKE 'texts are read as foods%'");
  rereadStoredTexts();
  const foods = all<{ name: string; hasItsPicture: number }>(
    `SELECT name, products.largeImageFile = usual.largeImageFile AS hasItsPicture FROM products
     JOIN coreIngredients ON coreIngredients.id = products.coreIngredientId
     JOIN products AS usual ON usual.id = defaultProductId
     WHERE products.id IN ? ORDER BY products.id`,
    ids,
  );
  assert.deepEqual(
    foods.map(({ name }) => name),
    products.map(({ after }) => after),
  );
  assert.ok(foods[0].hasItsPicture);
});
