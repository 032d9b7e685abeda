import type { User } from '../core/context.ts';
import { addRow, all, changeRow, one, run, transaction } from '../core/database.ts';
import { notFound, refuse } from '../core/errors.ts';
import { uploadedPath } from '../core/uploads.ts';
import { addPurchases, announcePantry, productChangedItsKind } from '../pantry/purchases.ts';
import { addProductsToList } from '../shopping/listItems.ts';
import { plainBarcode, productByBarcode } from './barcodes.ts';
import type { CoreIngredient, Product, ProductImage, Unit } from './tables.ts';

const LABEL = 'nutrition_label';

export const existingProduct = (id: unknown): Product =>
  one<Product>('SELECT * FROM products WHERE id = ?', Number(id)) ?? notFound('Product');

type Size = { weight?: number | null; unit?: string | null };

/** The size as it was entered, and in grams or millilitres. No unit is written as "" or "Null". */
function sizeOf({ weight, unit: name }: Size) {
  if (weight != null && !(weight >= 0)) refuse('A size can’t be negative');
  const unit = one<Unit>('SELECT * FROM units WHERE name = ?', name);
  const quantity = weight && unit?.gramsOrMl ? weight * unit.gramsOrMl : null;
  return { weight, quantityInGramsOrMl: quantity, defaultUnitId: unit?.id ?? null };
}

/**
 * The last word of a product's name says what it is: "Chocolate Milk" is milk, and "Milk Chocolate"
 * isn't. Whoever created the product can put it right in the next steps.
 */
function guessKind(productName: string) {
  const ingredient = one<CoreIngredient>(
    `SELECT * FROM coreIngredients
     WHERE ' ' || ? LIKE '% ' || name OR ' ' || ? LIKE '% ' || name || 's'
     ORDER BY length(name) DESC`,
    productName,
    productName,
  );
  const other = one<{ id: number }>(
    "SELECT id FROM productCategories WHERE name = 'Other Groceries'",
  );
  return {
    coreIngredientId: ingredient?.id ?? null,
    categoryId: ingredient?.defaultCategoryId ?? other?.id ?? null,
  };
}

export type NewProduct = Size & {
  productName: string;
  brand?: string | null;
  barcodeScanUpc?: string | null;
  createPurchase?: boolean | null;
  createSlItem?: boolean | null;
};

export function createProduct(user: User, details: NewProduct) {
  const productName = details.productName.trim();
  if (!productName) refuse('A product needs a name');
  const upc = plainBarcode(details.barcodeScanUpc ?? '') || null;
  if (upc && productByBarcode(upc)) refuse('There is a product with this barcode already');
  return transaction(() => {
    const id = addRow('products', {
      productName,
      brand: details.brand?.trim(),
      upc,
      publishedById: user.id,
      ...sizeOf(details),
      ...guessKind(productName),
    });
    if (details.createPurchase) {
      addPurchases(user, [id]);
      announcePantry(user.householdId);
    }
    if (details.createSlItem) addProductsToList(user, [id]);
    return existingProduct(id);
  });
}

export type ProductDetails = Size & {
  productName: string;
  brand?: string | null;
  categoryId?: string | null;
  coreIngredientId?: string | null;
};

export function editProductDetails(user: User, product: Product, details: ProductDetails) {
  const { weight, unit, brand } = details;
  const productName = details.productName.trim();
  const describes =
    productName !== product.productName || [weight, unit, brand].some(value => value !== undefined);
  if (describes && product.publishedById !== user.id)
    refuse('Only who added a product can change it');
  if (!productName) refuse('A product needs a name');
  const movesTo = details.categoryId && Number(details.categoryId);
  if (movesTo && movesTo !== product.categoryId && product.isCategoryVerified)
    refuse('This product’s category is confirmed');

  transaction(() => {
    changeRow('products', product.id, {
      productName,
      brand: brand?.trim() ?? brand,
      ...(weight !== undefined || unit !== undefined ? sizeOf({ weight, unit }) : {}),
      // No ingredient is sent whenever none was picked: the known match stays.
      categoryId: details.categoryId ?? undefined,
      coreIngredientId: details.coreIngredientId ?? undefined,
    });
    if (details.categoryId || details.coreIngredientId) productChangedItsKind(product.id);
  });
  return existingProduct(product.id);
}

/** With it go the purchase and the list item that were made in the same breath. */
export function deleteProduct(user: User, product: Product) {
  if (product.publishedById !== user.id) refuse('Only who added a product can delete it');
  const usedElsewhere = one(
    'SELECT 1 FROM purchases WHERE productId = ? AND householdId <> ?',
    product.id,
    user.householdId,
  );
  if (usedElsewhere) refuse('Other households have this product in their pantry');
  run('DELETE FROM products WHERE id = ?', product.id);
  announcePantry(user.householdId);
}

type Pictures = { imageUrls?: (string | null)[] | null; nutritionImageUrl?: string | null };

const arrived = (address: string | null) =>
  uploadedPath(address ?? '') ?? refuse('This picture was not uploaded');

/** Replaces the caller's own pictures; those of others stay. The label is one for all. */
export function savePictures(user: User, product: Product, pictures: Pictures) {
  const { imageUrls, nutritionImageUrl } = pictures;
  const isOwn = 'productId = ? AND userId = ? AND perspective IS NULL';
  transaction(() => {
    if (imageUrls) {
      const before = all<ProductImage>(
        `SELECT * FROM productImages WHERE ${isOwn}`,
        product.id,
        user.id,
      );
      const images = imageUrls.map(arrived);
      run(`DELETE FROM productImages WHERE ${isOwn}`, product.id, user.id);
      for (const [position, imageFile] of images.entries()) {
        addRow('productImages', { productId: product.id, userId: user.id, position, imageFile });
      }
      const showsOwn = before.some(({ imageFile }) => imageFile === product.largeImageFile);
      if (showsOwn || !product.largeImageFile || product.publishedById === user.id) {
        changeRow('products', product.id, { largeImageFile: images[0] ?? null });
      }
    }
    if (nutritionImageUrl != null) {
      const label = nutritionImageUrl && arrived(nutritionImageUrl);
      run('DELETE FROM productImages WHERE productId = ? AND perspective = ?', product.id, LABEL);
      if (label) {
        addRow('productImages', {
          productId: product.id,
          userId: user.id,
          position: 0,
          imageFile: label,
          perspective: LABEL,
        });
      }
    }
  });
}
