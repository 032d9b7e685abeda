import type { Word } from '../letters/words.ts';

/** Usual widths of letters, compared with an "a", as they were measured on photographed pages. */
const WIDTHS: [RegExp, number][] = [
  [/[ijlI]/, 0.45],
  [/[ftr.,:;'’|!()/-]/, 0.7],
  [/[csv]/, 0.8],
  [/m/, 1.4],
  [/[\p{Lu}w]/u, 1.15],
];

const widthOf = (text: string) =>
  Array.from(text, letter => WIDTHS.find(([form]) => form.test(letter))?.[1] ?? 1).reduce(
    (sum, width) => sum + width,
    0,
  );

/** "1/2" may be printed as a single character. */
const isFraction = ({ text }: Word) => /^\d\/\d$/.test(text);

/**
 * Returns how large a text is printed. Its width tells that more exactly than its height, which
 * depends on the letters.
 */
export function typeSizeOf(words: Word[]) {
  const plain = words.every(isFraction) ? words : words.filter(word => !isFraction(word));
  const width = plain.reduce((sum, { left, right }) => sum + right - left, 0);
  return width / widthOf(plain.map(({ text }) => text).join(''));
}
