const UNITS: [RegExp, string][] = [
  [/(\d+(?:[.,]\d+)?)\s?fl\.?\s?[o0]z/i, 'fluid ounce'],
  [/(\d+(?:[.,]\d+)?)\s?[o0]z/i, 'ounce'],
  [/(\d+(?:[.,]\d+)?)\s?lbs?\b/i, 'pound'],
  [/(\d+(?:[.,]\d+)?)\s?ml\b/i, 'milliliter'],
  [/(\d+(?:[.,]\d+)?)\s?g\b/i, 'gram'],
  [/(\d+(?:[.,]\d+)?)\s?l\b/i, 'liter'],
];

/** Returns the first size in a text: "NET WT 12 OZ (340g)". */
export function sizeIn(text: string): { weight?: number; unit?: string } {
  for (const [form, unit] of UNITS) {
    const [, amount] = text.match(form) ?? [];
    if (amount) return { weight: Number(amount.replace(',', '.')), unit };
  }
  return {};
}
