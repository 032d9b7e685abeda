import { changeRow, one } from '../core/database.ts';
import { productByBarcode } from '../products/barcodes.ts';
import { createProduct } from '../products/productChanges.ts';
import type { Product } from '../products/tables.ts';

type Buyer = { id: number; householdId: number };

type Named = {
  productName: string;
  brand?: string | null;
  upc?: string | null;
  /** A web address. */
  picture?: string | null;
};

/** Finds a product by its barcode or name; if nobody knows it, it becomes the household's own product. */
export function findOrCreateProduct(user: Buyer, { productName, brand, upc, picture }: Named) {
  const known =
    productByBarcode(upc ?? '') ??
    one<Product>(
      `SELECT * FROM products WHERE productName = ? COLLATE NOCASE AND (? IS NULL OR brand = ?) AND (
         publishedById IS NULL OR publishedById IN (SELECT id FROM users WHERE householdId = ?))`,
      productName,
      brand,
      brand,
      user.householdId,
    );
  if (known) return known.id;
  const { id, coreIngredientId } = createProduct(user, {
    productName: productName.slice(0, 100),
    brand,
    barcodeScanUpc: upc,
  });
  const pictureOfFood = one<Product>(
    'SELECT products.* FROM products JOIN coreIngredients ON defaultProductId = products.id WHERE coreIngredients.id = ?',
    coreIngredientId,
  )?.largeImageFile;
  changeRow('products', id, {
    largeImageFile: picture?.startsWith('https://') ? picture : pictureOfFood,
  });
  return id;
}
