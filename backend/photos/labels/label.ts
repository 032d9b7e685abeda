import { median } from '../letters/statistics.ts';
import type { Word } from '../letters/words.ts';
import { sizeIn } from './sizeIn.ts';

/** The texts on the front of a package. */
type Label = { productName?: string; weight?: number; unit?: string };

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
    // A box that is photographed from its corner shows this in large letters, too.
    .replace(/\s*\bnutrition facts\b/i, '')
    .toLowerCase()
    .replace(/(?<!\p{L})\p{Ll}/gu, letter => letter.toUpperCase())
    .trim()
    .slice(0, LONGEST_NAME)
    .trim();
  return { productName: name.length > 2 ? name : undefined, ...sizeIn(text) };
}
