import type { ResultOf } from '../core/data/graphql';
import { calendarDay, dateOf } from '../invoices/invoiceDates';
import type { PURCHASES_BY_IDS_QUERY } from '../products/catalog/productPurchasesCatalog';
import { isConsumed, type PurchaseEdge } from '../products/purchaseRecord';

export type ImportedPurchase = ResultOf<
  typeof PURCHASES_BY_IDS_QUERY
>['purchases']['edges'][number];

type ImportedDay = { title: string; items: ImportedPurchase[] };

const parentCategory = ({ node }: ImportedPurchase) => node.product?.category?.parent?.id;

/** Puts products without a category last. */
function byCategory(one: ImportedPurchase, other: ImportedPurchase) {
  const [id, otherId] = [parentCategory(one), parentCategory(other)];
  if (!id || !otherId) return Number(!id) - Number(!otherId);
  return id.localeCompare(otherId);
}

/**
 * What a housemate has added and used up since the list was opened would come back into the pantry.
 */
export const canBeAdded = ({ node }: PurchaseEdge) => !!node.product && !isConsumed(node);

/** Groups imported purchases by their date, newest first, and sorts each day by category. */
export function daysOf(purchases: readonly ImportedPurchase[], today: string): ImportedDay[] {
  const known = purchases.filter(
    purchase => canBeAdded(purchase) && (purchase.node.purchaseDate ?? purchase.node.recordedAt),
  );
  const days = Map.groupBy(known, ({ node }) => calendarDay(dateOf(node), today));
  return [...days]
    .map(([title, items]) => ({ title, items: items.toSorted(byCategory) }))
    .toSorted((a, b) => dateOf(b.items[0].node).diff(dateOf(a.items[0].node)));
}

/** Returns the ids of all invoices that contain one of the purchases. */
export const getInvoiceIdsFromPurchases = (purchases: readonly ImportedPurchase[]) => [
  ...new Set(purchases.flatMap(({ node }) => node.invoice?.id ?? [])),
];
