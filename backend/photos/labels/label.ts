import { median } from '../letters/statistics.ts';
import type { Word } from '../letters/words.ts';

/** The texts on the front of a package. */
type Label = { productName?: string; weight?: number; unit?: string };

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

const LONGEST_NAME = 50;
const heightOf = ({ top, bottom }: Word) => bottom - top;
const isWord = ({ text }: Word) => /^[\p{L}&'’-]{2,}$/u.test(text);

/** Reads the product's name, which is the largest text on the front, in one row or two. */
export function labelIn(words: readonly Word[]): Label {
  const text = words.map(word => word.text).join(' ');
  const readable = words.filter(isWord);
  const large = Math.max(...readable.map(heightOf), 0) * 0.6;
  const usual = median(readable.map(heightOf));
  const name = readable
    .filter(word => heightOf(word) >= Math.max(large, usual))
    .map(word => word.text)
    .join(' ')
    .toLowerCase()
    .replace(/(?<!\p{L})\p{Ll}/gu, letter => letter.toUpperCase())
    .slice(0, LONGEST_NAME)
    .trim();
  return { productName: name.length > 2 ? name : undefined, ...sizeIn(text) };
}
