/** What happens with a scanned barcode. */
export const SCAN_TYPE = {
  PANTRY: 'PANTRY',
  REMOVE_FROM_PANTRY: 'REMOVE_FROM_PANTRY',
  SHOPPING_LIST: 'SHOPPING_LIST',
} as const;
export type ScanType = keyof typeof SCAN_TYPE;

const PRODUCT_CODE = /^\d{5,}$/;

/**
 * Checks the last digit, which depends on all others: from the right, every second digit counts
 * three times.
 */
function hasCheckDigit(code: string) {
  const digits = [...code].reverse().map(Number);
  const sum = digits.reduce((all, digit, place) => all + digit * (place % 2 ? 3 : 1), 0);
  return sum % 10 === 0;
}

/**
 * Expands a short American barcode (UPC-E), which leaves out zeros. The second-last digit tells
 * where they belong.
 */
function withZeros(code: string) {
  const [first, a, b, c, d, e, rule, check] = code;
  const middle =
    {
      0: `${a}${b}00000${c}${d}${e}`,
      1: `${a}${b}10000${c}${d}${e}`,
      2: `${a}${b}20000${c}${d}${e}`,
      3: `${a}${b}${c}00000${d}${e}`,
      4: `${a}${b}${c}${d}00000${e}`,
    }[rule] ?? `${a}${b}${c}${d}${e}0000${rule}`;
  return first + middle + check;
}

/**
 * Returns the barcode in the form under which products are stored. Returns undefined if the text
 * isn't a barcode or its check digit is wrong; the camera will read it again.
 */
export function productCode(text: string) {
  if (!PRODUCT_CODE.test(text)) return undefined;
  if (text.length === 8 && /^[01]/.test(text)) {
    const long = withZeros(text);
    if (hasCheckDigit(long)) return long;
  }
  const isChecked = [8, 12, 13, 14].includes(text.length);
  if (isChecked && !hasCheckDigit(text)) return undefined;
  // Many scanners add a zero at the start of American barcodes.
  return text.replace(/^0(?=\d{12}$)/, '');
}
