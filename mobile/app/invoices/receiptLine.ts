import type { Maybe } from '../core/utils/maybe';

/** The product that somebody chose for a line. */
export type AssignedProduct = { id: string; productName: string; largeImageFile: string | null };

/** A purchase as a receipt prints it. */
export type ReceiptLine = {
  node: {
    id: string;
    harvestedName?: Maybe<string>;
    purchasedQuantity: number | null;
    price: number | null;
    unitPrice: number | null;
    unitType: string | null;
    /** Missing while nobody knows what it is. */
    product: AssignedProduct | null;
    invoice: { id: string } | null;
  };
};

/** What a line of a receipt cost: "3 x $1.50 each", "2 x $3.99 per pound", "$2.00". */
export function priceOfLine({
  purchasedQuantity,
  price,
  unitPrice,
  unitType,
}: ReceiptLine['node']) {
  const quantity = purchasedQuantity ?? 0;
  const amount = price && quantity <= 1 ? price : (unitPrice ?? price);
  if (!amount) return '';
  const count = Math.floor(quantity);
  const dollars = `$${amount.toFixed(2)}`;
  if (count <= 1) return dollars;
  return `${count} x ${dollars} ${unitType === 'lb' ? 'per pound' : 'each'}`;
}

export const withProductOf = <Line extends ReceiptLine>(
  line: Line,
  product: AssignedProduct,
): Line => ({
  ...line,
  node: { ...line.node, product: { ...line.node.product, ...product } },
});
