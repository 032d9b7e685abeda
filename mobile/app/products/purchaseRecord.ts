import type { ResultOf } from '../core/data/graphql';
import { uniqueBy } from '../core/utils/uniqueBy';
import type { pantryProductGQL, productSummaryGQL } from './catalog/productFields';
import type { purchaseCategoriesGQL, purchaseStateGQL } from './catalog/purchaseFields';

type Purchase = ResultOf<typeof purchaseStateGQL> & ResultOf<typeof purchaseCategoriesGQL>;
type Product = ResultOf<typeof pantryProductGQL> & ResultOf<typeof productSummaryGQL>;

/** A pantry category that contains a purchase. */
export type CategoryEdge = Purchase['pantrycategorySet']['edges'][number];

/** The fields of a purchase that rows and sheets read. Not every query returns all of them. */
export type PurchaseRecord = Partial<Purchase> & {
  product?: (Pick<Product, 'id'> & { [Field in keyof Product]?: Product[Field] | null }) | null;
};

/** A purchase that the back end has stored. */
export type StoredPurchase = PurchaseRecord & { id: string };

export type PurchaseEdge = { node: PurchaseRecord };

/** The back end returns "IN_STOCK", but expects "In Stock". */
export const isInStock = ({ status }: PurchaseRecord) => status === 'IN_STOCK';
export const isConsumed = ({ status }: PurchaseRecord) => status === 'CONSUMED';

/**
 * Returns how much these purchases of a product are: 1.5 if one of two packages in the pantry is
 * half empty.
 */
export function quantityInPantry(purchases: readonly PurchaseEdge[]) {
  const quantities = uniqueBy(purchases, ({ node }) => node.id ?? '')
    .filter(({ node }) => isInStock(node))
    .map(({ node }) => node.availableQuantity ?? 0);
  const sum = quantities.reduce((total, quantity) => total + quantity, 0);
  return Number(sum.toFixed(2));
}

/** The fields of a purchase after it was removed from the pantry. */
export const USED_UP = { status: 'CONSUMED', availableQuantity: 0 } as const;
