import type { Maybe } from '../core/utils/maybe';

/** The product that a user has chosen for a receipt line. */
export type AssignedProduct = {
  id: string;
  productName: string;
  largeImageFile: string | null;
  quantityInGramsOrMl?: Maybe<number>;
  defaultUnit?: Maybe<{ name?: Maybe<string>; unitType?: Maybe<string> }>;
};

/** A purchase, with the text that is printed on the receipt. */
export type ReceiptLine = {
  /** The user has just found the product by its barcode. */
  isScanned?: boolean;
  node: {
    id: string;
    harvestedName?: Maybe<string>;
    purchasedQuantity: number | null;
    price: number | null;
    unitPrice: number | null;
    unitType: string | null;
    /** Null while the product is unknown. */
    product: AssignedProduct | null;
    invoice: { id: string } | null;
  };
};

/**
 * Called with the changed line when the user has chosen its product. `saving` resolves to whether
 * the choice could be saved.
 */
export type OnSelectItem<Line> = (line: Line, saving: Promise<boolean>) => void;

/** Returns a line's price as text: "3 x $1.50 each", "2 x $3.99 per pound", or "$2.00". */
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
