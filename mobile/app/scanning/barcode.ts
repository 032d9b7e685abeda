/** What a scanned code does. */
export const SCAN_TYPE = {
  PANTRY: 'PANTRY',
  REMOVE_FROM_PANTRY: 'REMOVE_FROM_PANTRY',
  SHOPPING_LIST: 'SHOPPING_LIST',
} as const;
export type ScanType = keyof typeof SCAN_TYPE;

const PRODUCT_CODE = /^\d{5,}$/;

/** The last digit checks the others: every second one, from the right, counts three times. */
function hasCheckDigit(code: string) {
  const digits = [...code].reverse().map(Number);
  const sum = digits.reduce((all, digit, place) => all + digit * (place % 2 ? 3 : 1), 0);
  return sum % 10 === 0;
}

/** The short form of an American code leaves out zeros; its last digit but one tells where they stood. */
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
 * The code as products are known by it; nothing for a text that is none, or whose check digit is wrong: the
 * camera will read that one again.
 */
export function productCode(text: string) {
  if (!PRODUCT_CODE.test(text)) return undefined;
  if (text.length === 8 && /^[01]/.test(text)) {
    const long = withZeros(text);
    if (hasCheckDigit(long)) return long;
  }
  const isChecked = [8, 12, 13, 14].includes(text.length);
  if (isChecked && !hasCheckDigit(text)) return undefined;
  // Many readers write American codes with a zero before them.
  return text.replace(/^0(?=\d{12}$)/, '');
}
