import { one, run, type Value } from '../core/database/database.ts';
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
function productNamed(user: Member, name: string, condition: string, ...values: Value[]) {
  const [isListed, ...itsValues] = listedFor(user);
  return one<Product>(
    `SELECT * FROM products WHERE productName = ? COLLATE NOCASE AND (${condition}) AND ${isListed}`,
    name,
    ...values,
    ...itsValues,
  );
}

type Named = { productName: string; brand?: string | null; upc?: string | null };

/**
 * Returns the product with this barcode or name. If there is none, it is created and belongs to the
 * household.
 */
export function findOrCreateProduct(user: Member, { brand, upc, ...named }: Named) {
  const productName = nameIn(named.productName);
  const known =
    productByBarcode(user, upc ?? '') ??
    productNamed(user, productName, '? IS NULL OR brand = ?', brand, brand);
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
  const isMeant = 'foodIsChosen OR coreIngredientId IS ?';
  const known = productNamed(user, name, isMeant, coreIngredientOfNote(name)?.id);
  if (known) return known.id;
  const id = addProductOfNote(user, name);
  showAsFood(id);
  return id;
}

/** Gives a product without a photo the picture of its food. */
export function showAsFood(productId: number) {
  const named = one<{ productName: string; food: string }>(
    `SELECT productName, name AS food FROM products
     JOIN coreIngredients ON coreIngredients.id = coreIngredientId WHERE products.id = ?`,
    productId,
  );
  run(
    `UPDATE products SET largeImageFile = coalesce(?, (
       SELECT largeImageFile FROM products AS food JOIN coreIngredients ON defaultProductId = food.id
       WHERE coreIngredients.id = products.coreIngredientId))
     WHERE id = ? AND (largeImageFile IS NULL OR ${IS_DRAWN})`,
    (named && pictureOfSort(named.productName, named.food)) ?? null,
    productId,
  );
}

onNewKind(showAsFood);
