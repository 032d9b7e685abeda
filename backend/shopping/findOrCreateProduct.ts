import { one, run } from '../core/database/database.ts';
import { type Sql, sql } from '../core/database/sql.ts';
import type { Member } from '../core/graphql/context.ts';
import { withoutErrand } from '../foods/whichFood.ts';
import { productByBarcode } from '../products/barcodes.ts';
import { IS_DRAWN, pictureOfSort } from '../products/foodPictures.ts';
import { addProductOfNote, createProduct } from '../products/newProducts.ts';
import { listedFor } from '../products/productAccess.ts';
import { onNewKind } from '../products/productChanges.ts';
import { coreIngredientOfNote } from '../products/storedFoods.ts';
import type { Product } from '../products/tables.ts';
import { sizeInTitle } from './sizeInTitle.ts';

/** Names on receipts and lists can be longer than those of products. */
const LONGEST_NAME = 100;

const nameIn = (text: string) => text.slice(0, LONGEST_NAME).trim();

/** Returns the product that the household finds under a name, if it fulfils the condition. */
const productNamed = (user: Member, name: string, condition: Sql) =>
  one<Product>`
    SELECT * FROM products
    WHERE productName = ${name} COLLATE NOCASE AND (${condition}) AND ${listedFor(user)}`;

type Named = { productName: string; brand?: string | null; upc?: string | null };

/**
 * Returns the product with this barcode or name. If there is none, it is created and belongs to the
 * household.
 */
export function findOrCreateProduct(user: Member, { brand, upc, ...named }: Named) {
  const productName = nameIn(named.productName);
  const known =
    productByBarcode(user, upc ?? '') ??
    productNamed(user, productName, sql`${brand} IS NULL OR brand = ${brand}`);
  if (known) return known.id;
  const { id } = createProduct(user, {
    productName,
    brand,
    barcodeScanUpc: upc,
    ...sizeInTitle(named.productName),
  });
  showAsFood(id);
  return id;
}

/**
 * Returns the product that is bought for a note on the list. One of that name may be another food:
 * a household can have ordered a "Cheese for Pizza" that is a frozen pizza.
 */
export function productOfNote(user: Member, note: string) {
  const name = nameIn(withoutErrand(note));
  const food = coreIngredientOfNote(name)?.id;
  const known = productNamed(user, name, sql`foodIsChosen OR coreIngredientId IS ${food}`);
  if (known) return known.id;
  const id = addProductOfNote(user, name);
  showAsFood(id);
  return id;
}

/** Gives a product without a photo the picture of its food. */
export function showAsFood(productId: number) {
  const named = one<{ productName: string; food: string }>`
    SELECT productName, name AS food FROM products
    JOIN coreIngredients ON coreIngredients.id = coreIngredientId WHERE products.id = ${productId}`;
  run`
    UPDATE products
    SET largeImageFile = coalesce(${(named && pictureOfSort(named.productName, named.food)) ?? null},
    (
      SELECT largeImageFile FROM products AS food JOIN coreIngredients ON defaultProductId = food.id
      WHERE coreIngredients.id = products.coreIngredientId))
    WHERE id = ${productId} AND (largeImageFile IS NULL OR ${IS_DRAWN})`;
}

onNewKind(showAsFood);
