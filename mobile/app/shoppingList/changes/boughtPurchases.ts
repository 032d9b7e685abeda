import { isSaved, NEVER_SAVED, type ShownChange } from '../../core/data/change';
import type { ShoppingListItemNode } from '../catalog/shoppingListCatalog';

type NewPurchase = {
  /** Made by the device until the purchase is saved. */
  id: string;
  /** Its id is made by the device, too, until the back end has found the product. */
  product: { id: string };
};

/** What list items become in the pantry. */
export type BoughtPurchase = NewPurchase & { itemIds: readonly string[] };

/** The cache's ids of what the back end has yet to create for a purchase. */
export const newRecordsOf = ({ id, product }: NewPurchase) => [
  `PurchaseNode:${id}`,
  ...(isSaved(product.id) ? [] : [`ProductNode:${product.id}`]),
];

type Stored = { id: string; product: { id: string } | null };

/**
 * Returns the ids that the back end gave to a new purchase and its product, if it has stored them.
 */
export const savedIdsOf = (
  { id, product }: NewPurchase,
  stored?: Stored | null,
): Record<string, string> => ({
  [id]: stored?.id ?? NEVER_SAVED,
  ...(!isSaved(product.id) && { [product.id]: stored?.product?.id ?? NEVER_SAVED }),
});

type Pantry<Purchase extends BoughtPurchase> = {
  purchasesOf: (items: readonly ShoppingListItemNode[]) => readonly Purchase[];
  show: (purchases: readonly Purchase[]) => readonly ShownChange[];
};

let current: Pantry<BoughtPurchase> = { purchasesOf: () => [], show: () => [] };

/**
 * How the pantry shows what was on the list. This folder can't import the pantry's, which lies on a
 * higher floor.
 */
export const pantry: Pantry<BoughtPurchase> = {
  purchasesOf: items => current.purchasesOf(items),
  show: purchases => current.show(purchases),
};

export function setPantry<Purchase extends BoughtPurchase>(shown: Pantry<Purchase>) {
  current = shown as unknown as Pantry<BoughtPurchase>;
}
