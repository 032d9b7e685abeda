import type { PurchaseEdge } from '../../products/purchaseRecord';

/** The selected products and purchases, in the order in which they were selected. */
export type Selection = {
  selectedProductIds: string[];
  selectedPurchaseIds: string[];
  allSelected: boolean;
};

export const select = (
  selectedProductIds: string[],
  selectedPurchaseIds: string[],
  allSelected = false,
): Selection => ({ selectedProductIds, selectedPurchaseIds, allSelected });

export const NOTHING_SELECTED = select([], []);

/** Selects these purchases and their products. */
export const selectionOf = (items: readonly PurchaseEdge[], allSelected = false) =>
  select(
    [...new Set(items.flatMap(({ node }) => node.product?.id ?? []))],
    items.flatMap(({ node }) => node.id ?? []),
    allSelected,
  );

const withId = (ids: string[], id?: string) =>
  id === undefined || ids.includes(id) ? ids : [...ids, id];

/**
 * Returns the selection after a tap on a purchase. A product stays selected as long as one of its
 * purchases is.
 */
export function toggle(
  { selectedProductIds, selectedPurchaseIds }: Selection,
  { node: { id, product } }: PurchaseEdge,
  wasSelected: boolean,
  items: readonly PurchaseEdge[],
) {
  const isAll = (purchaseIds: string[]) => {
    const selected = new Set<string | undefined>(purchaseIds);
    return items.length > 0 && items.every(({ node }) => selected.has(node.id));
  };
  if (!wasSelected) {
    const purchaseIds = withId(selectedPurchaseIds, id);
    return select(withId(selectedProductIds, product?.id), purchaseIds, isAll(purchaseIds));
  }
  const purchaseIds = selectedPurchaseIds.filter(selectedId => selectedId !== id);
  const isHeldByOther = items.some(
    ({ node }) => node.product?.id === product?.id && purchaseIds.includes(node.id ?? ''),
  );
  const productIds = isHeldByOther
    ? selectedProductIds
    : selectedProductIds.filter(selectedId => selectedId !== product?.id);
  return select(productIds, purchaseIds, isAll(purchaseIds));
}
