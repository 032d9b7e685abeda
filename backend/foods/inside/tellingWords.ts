import type { Content } from './catalog.ts';
import { listOf, sectionsOf } from './textFiles.ts';
import { wordsOf } from './words.ts';

/** The names in `contents.txt`, whose beginning explains them, with what they tell. */
const [TELLING_ANYWHERE, RARE_FOODS, MADE_OF_FOODS, ...others] = sectionsOf('contents.txt').map(
  ({ lines }) =>
    new Map(
      lines.flatMap(line => {
        const [contents, names] = line.split(': ');
        const told = listOf(contents).filter(content => content !== 'nothing') as Content[];
        return listOf(names).map(name => [wordsOf(name).join(' '), told]);
      }),
    ),
);
export const [TELLING_OF_PRODUCTS, TELLING_ON_LABELS, TELLING_ALONE] = others;

/** What tells anywhere, even within the name of a food. */
const TELLING = new Map([...TELLING_ANYWHERE, ...RARE_FOODS]);

const LONGEST = Math.max(
  ...Array.from([...TELLING.keys(), ...TELLING_OF_PRODUCTS.keys()], name => name.split(' ').length),
);

/** Returns what the words tell, although no food has that name: "chicken teriyaki". */
export function contentsToldBy(words: readonly string[], telling = TELLING) {
  const found: Content[] = [];
  for (let start = 0, end = 0; start < words.length; start = end) {
    end = Math.min(words.length, start + LONGEST);
    while (end > start + 1 && !telling.has(words.slice(start, end).join(' '))) end--;
    found.push(...(telling.get(words.slice(start, end).join(' ')) ?? []));
  }
  return found;
}

/** Returns whether the words are the name of a food that is too rare for the catalog: "skirret". */
export const isRareFood = (words: readonly string[]) => RARE_FOODS.has(words.join(' '));

/** Returns what is added to a food to make this of it: milk for "butter", as in "honey butter". */
export const addedToMake = (name: string) => MADE_OF_FOODS.get(name);

/** Every word in these names. */
export const WORDS_THAT_TELL: ReadonlySet<string> = new Set(
  [...TELLING.keys(), ...TELLING_OF_PRODUCTS.keys(), ...MADE_OF_FOODS.keys()].flatMap(name =>
    name.split(' '),
  ),
);
