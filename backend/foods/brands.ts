import { type Food, foodWithName } from './catalog.ts';
import { listOf, sectionsOf } from './textFiles.ts';
import { plainText, wordsOf } from './words.ts';

export type Brand = {
  /** The food that the brand stands for. Makers of many foods stand for none. */
  food?: Food;
  /** Set if the brand makes no other food. */
  isOnlyThis?: boolean;
};

/** The brands in `brands.txt`, whose beginning explains it, by their names without spaces. */
const BRANDS = new Map<string, Brand>(
  sectionsOf('brands.txt').flatMap(({ heading, lines }) =>
    lines.flatMap(line => {
      const [names, food] = line.split(': ').toReversed();
      const brand = {
        food: food ? foodWithName(food) : undefined,
        isOnlyThis: heading !== 'brands known for a food',
      };
      return listOf(names).map(name => [wordsOf(name).join(''), brand] as const);
    }),
  ),
);

/** The number of words in the longest name. */
const LONGEST = 6;

/** Returns the first brand in a title that stands for a food, and the title without any brands. */
export function brandIn(title: string): { brand?: Brand; rest: string } {
  const text = plainText(title);
  const words = Array.from(text.matchAll(/[\p{L}\p{N}]+|&/gu), ({ 0: written, index }) => ({
    word: wordsOf(written)[0],
    start: index,
    end: index + written.length,
  }));
  const brandAt = (start: number, end: number) =>
    BRANDS.get(
      words
        .slice(start, end)
        .map(({ word }) => word)
        .join(''),
    );
  let brand: Brand | undefined;
  let rest = text;
  for (let start = 0; start < words.length; start++) {
    for (let end = Math.min(words.length, start + LONGEST); end > start; end--) {
      const found = brandAt(start, end);
      if (!found || (brand && found.food)) continue;
      if (found.food) brand = found;
      const { start: from } = words[start];
      const { end: to } = words[end - 1];
      rest = rest.slice(0, from) + ' '.repeat(to - from) + rest.slice(to);
      start = end - 1;
      break;
    }
  }
  return { brand, rest };
}
