/**
 * Returns the digits of a barcode that tell what it is. Shops print codes of their own, which begin
 * with 2, on what they weigh: after the food's number, these contain the price.
 */
export function digitsOfProduct(barcode: string) {
  if (!barcode.startsWith('2')) return barcode;
  const digits = { 12: 6, 13: 7 }[barcode.length];
  return barcode.slice(0, digits);
}

/** Whether two barcodes are on packages of the same product. */
export const areOfSameProduct = (one: string, other: string) =>
  one.length === other.length && digitsOfProduct(one) === digitsOfProduct(other);
