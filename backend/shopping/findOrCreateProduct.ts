import { one, run } from '../core/database/database.ts';
import type { Member } from '../core/graphql/context.ts';
import { productByBarcode } from '../products/barcodes.ts';
import { listedFor } from '../products/productAccess.ts';
import { createProduct } from '../products/productChanges.ts';
import type { Product } from '../products/tables.ts';

/** Names on receipts and lists can be longer than those of products. */
const LONGEST_NAME = 100;

type Named = { productName: string; brand?: string | null; upc?: string | null };

/**
 * Returns the product with this barcode or name. If there is none, it is created and belongs to the
 * household.
 */
export function findOrCreateProduct(user: Member, { brand, upc, ...named }: Named) {
  const productName = named.productName.slice(0, LONGEST_NAME).trim();
  const [isListed, ...values] = listedFor(user);
  const known =
    productByBarcode(user, upc ?? '') ??
    one<Product>(
      `SELECT * FROM products
       WHERE productName = ? COLLATE NOCASE AND (? IS NULL OR brand = ?) AND ${isListed}`,
      productName,
      brand,
      brand,
      ...values,
    );
  if (known) return known.id;
  const { id } = createProduct(user, {
    productName,
    brand,
    barcodeScanUpc: upc,
  });
  showAsFood(id);
  return id;
}

/** Gives a product without a picture that of its food. */
export const showAsFood = (productId: number) =>
  run(
    `UPDATE products SET largeImageFile = (
       SELECT largeImageFile FROM products AS food JOIN coreIngredients ON defaultProductId = food.id
       WHERE coreIngredients.id = products.coreIngredientId)
     WHERE id = ? AND largeImageFile IS NULL`,
    productId,
  );
