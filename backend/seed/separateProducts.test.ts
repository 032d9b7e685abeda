import assert from 'node:assert/strict';
import { test } from 'node:test';
import { userByEmail } from '../accounts/accounts.ts';
import { all, run } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import '../core/testing/testing.ts';
import { addPurchases } from '../pantry/purchases.ts';
import { createProduct } from '../products/productChanges.ts';
import { forgetFoodsOfThings, separateProducts } from './separateProducts.ts';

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
