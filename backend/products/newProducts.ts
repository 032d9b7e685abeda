import { capitalize } from '../core/capitals.ts';
import { countChange } from '../core/changes/changes.ts';
import { addRow, onceStored } from '../core/database/database.ts';
import type { Member } from '../core/graphql/context.ts';
import { refuse } from '../core/refusals/errors.ts';
import { plainBarcode, productByBarcode } from './barcodes.ts';
import { existingProduct } from './productAccess.ts';
import { kindOfProduct, nameOf, type Size, sizeOf } from './productDetails.ts';
import type { Product } from './tables.ts';

export type NewProduct = Size & {
  productName: string;
  brand?: string | null;
  barcodeScanUpc?: string | null;
};

type Origin = Pick<Product, 'upc'> &
  Partial<Pick<Product, 'publishedById' | 'isLookedUp' | 'isNote'>>;

function addProduct(details: NewProduct, origin: Origin) {
  const name = nameOf(details);
  const kind = kindOfProduct({ isNote: 0, ...origin, ...name });
  return addRow('products', { ...name, ...origin, ...sizeOf(details), ...kind });
}

/**
 * It is added for the list or the pantry, whose news also tell devices that their product searches
 * are outdated.
 */
function addOwnProduct({ id, householdId }: Member, details: NewProduct, origin: Origin) {
  onceStored(() => countChange(householdId, 'products'));
  return addProduct(details, { ...origin, publishedById: id });
}

/** Adds a product to those of the user's household. */
export function createProduct(user: Member, details: NewProduct) {
  const upc = plainBarcode(details.barcodeScanUpc ?? '') || null;
  if (upc && productByBarcode(user, upc)) refuse('There is already a product with this barcode');
  return existingProduct(user, addOwnProduct(user, details, { upc }));
}

/**
 * Adds the product that a household has bought for a note on its list, and names it as the list
 * does.
 */
export const addProductOfNote = (user: Member, note: string) =>
  addOwnProduct(user, { productName: capitalize(note) }, { upc: null, isNote: 1 });

/** Adds a product from the public list of packages. It is the same for everybody. */
export const addLookedUpProduct = (upc: string, details: NewProduct) =>
  addProduct(details, { upc, isLookedUp: 1 });
