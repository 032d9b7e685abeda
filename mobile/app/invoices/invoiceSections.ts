import { roundToHundredths } from '../core/utils/units';
import type { InvoicePurchaseEdge } from './catalog/invoicesCatalog';

/** What happened to an invoice's purchases, in the order of the sections. */
export type SectionKind = 'IN_PANTRY' | 'IN_PANTRY_HISTORY' | 'NOT_IMPORTED' | 'UNIDENTIFIED';

const TITLES: Record<SectionKind, string> = {
  IN_PANTRY: 'In Your Pantry',
  IN_PANTRY_HISTORY: 'Consumed',
  NOT_IMPORTED: 'Not Imported to Pantry',
  UNIDENTIFIED: 'Unidentified',
};

const KIND_OF_STATUS: Record<string, SectionKind> = {
  IN_STOCK: 'IN_PANTRY',
  CONSUMED: 'IN_PANTRY_HISTORY',
  PENDING: 'NOT_IMPORTED',
};

const kindOf = ({ node }: InvoicePurchaseEdge) =>
  node.product ? KIND_OF_STATUS[node.status?.toUpperCase() || 'PENDING'] : 'UNIDENTIFIED';

export type Section = { kind: SectionKind; title: string; items: InvoicePurchaseEdge[] };

/** Returns the sections that contain purchases. */
export const sectionsOf = (purchases: readonly InvoicePurchaseEdge[]): Section[] =>
  (Object.keys(TITLES) as SectionKind[]).flatMap(kind => {
    const items = purchases.filter(purchase => kindOf(purchase) === kind);
    return items.length > 0 ? { kind, title: `${items.length} ${TITLES[kind]}`, items } : [];
  });

/** The price of one piece. For a single or weighed product, this is the price of the line. */
export function getItemPrice({ node }: InvoicePurchaseEdge) {
  if (node.price && (node.availableQuantity ?? 0) <= 1) return node.price;
  // In an offer such as three for ten dollars, the price of one has fractions of a cent.
  return roundToHundredths(node.unitPrice ?? node.price ?? 0);
}
