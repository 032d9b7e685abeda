import type { PurchaseEdge } from '../../products/purchaseRecord';

type Marks = Readonly<Record<string, boolean | undefined>>;

/** The selected products and purchases, in the order in which they were selected. */
export type Selection = {
  selectedProductIds: string[];
  selectedPurchaseIds: string[];
  selectedProductIdsDict: Marks;
  selectedPurchaseIdsDict: Marks;
  allSelected: boolean;
};

const markAll = (ids: string[]): Marks => Object.fromEntries(ids.map(id => [id, true]));

export const select = (
  selectedProductIds: string[],
  selectedPurchaseIds: string[],
  allSelected = false,
): Selection => ({
  selectedProductIds,
  selectedPurchaseIds,
  selectedProductIdsDict: markAll(selectedProductIds),
  selectedPurchaseIdsDict: markAll(selectedPurchaseIds),
  allSelected,
});

export const NOTHING_SELECTED = select([], []);

const withId = (ids: string[], id?: string) =>
  id === undefined || ids.includes(id) ? ids : [...ids, id];

/**
 * Returns the selection after a tap on a row. A product stays selected as long as one of its
 * purchases is. If the rows are products, all purchases of the product are deselected together.
 */
export function toggle(
  { selectedProductIds, selectedPurchaseIds }: Selection,
  tapped: PurchaseEdge,
  wasSelected: boolean,
  items: readonly PurchaseEdge[],
  byProduct: boolean,
) {
  const { id, product } = tapped.node;
  const isSameProduct = ({ node }: PurchaseEdge) => node.product?.id === product?.id;
  const count = (purchaseIds: string[]) => purchaseIds.length === items.length;

  if (!wasSelected) {
    const purchaseIds = withId(selectedPurchaseIds, id);
    return select(withId(selectedProductIds, product?.id), purchaseIds, count(purchaseIds));
  }
  const leaving = new Set(byProduct ? items.filter(isSameProduct).map(({ node }) => node.id) : []);
  leaving.add(id);
  const purchaseIds = selectedPurchaseIds.filter(selectedId => !leaving.has(selectedId));
  const isHeldByOther = items.some(
    item => isSameProduct(item) && purchaseIds.includes(item.node.id ?? ''),
  );
  const productIds = isHeldByOther
    ? selectedProductIds
    : selectedProductIds.filter(selectedId => selectedId !== product?.id);
  return select(productIds, purchaseIds, items.length > 0 && count(purchaseIds));
}
