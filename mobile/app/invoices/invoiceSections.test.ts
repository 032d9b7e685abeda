import type { InvoicePurchaseEdge } from './catalog/invoicesCatalog';
import { sectionsOf } from './invoiceSections';

const purchase = (id: string, status: string | null, product: object | null = {}) =>
  ({ node: { id, status, product } }) as InvoicePurchaseEdge;

test('an invoice’s lines are grouped by their status, and unrecognised ones are separate', () => {
  const sections = sectionsOf([
    purchase('bag', 'PENDING', null),
    purchase('milk', 'IN_STOCK'),
    purchase('soap', null),
    purchase('rice', 'in_stock'),
  ]);
  expect(sections.map(({ title, items }) => [title, items.map(({ node }) => node.id)])).toEqual([
    ['2 In Your Pantry', ['milk', 'rice']],
    ['1 Not Imported to Pantry', ['soap']],
    ['1 Unidentified', ['bag']],
  ]);
});
