/** Returns the last digit of a barcode, which follows from the others. */
export function checkDigitOf(digits: string) {
  const sum = [...digits]
    .toReversed()
    .reduce((total, digit, place) => total + Number(digit) * (place % 2 ? 1 : 3), 0);
  return String((10 - (sum % 10)) % 10);
}

/**
 * Returns whether a code is one that a maker prints on packages everywhere. Shops make codes of
 * their own, which begin with 2 or 02.
 */
export const isGlobalBarcode = (barcode: string) =>
  /^\d{8}$|^\d{12,14}$/.test(barcode) &&
  !/^0*2/.test(barcode.padStart(13, '0').slice(0, 2)) &&
  barcode.endsWith(checkDigitOf(barcode.slice(0, -1)));
