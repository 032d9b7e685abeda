import type { Content } from './catalog.ts';
import { listOf, sectionsOf } from './textFiles.ts';
import { wordsOf } from './words.ts';

/** The names in `contents.txt`, whose beginning explains them, with what they tell. */
export const [TELLING, TELLING_OF_PRODUCTS, TELLING_ON_LABELS] = sectionsOf('contents.txt').map(
  ({ lines }) =>
    new Map(
      lines.flatMap(line => {
        const [contents, names] = line.split(': ');
        const told = listOf(contents).filter(content => content !== 'nothing') as Content[];
        return listOf(names).map(name => [wordsOf(name).join(' '), told]);
      }),
    ),
);
const LONGEST = Math.max(
  ...Array.from([...TELLING.keys(), ...TELLING_OF_PRODUCTS.keys()], name => name.split(' ').length),
);

/** Returns what the words tell, although no food has that name: "chicken teriyaki". */
export function toldBy(words: readonly string[], telling = TELLING) {
  const found: Content[] = [];
  for (let start = 0, end = 0; start < words.length; start = end) {
    end = Math.min(words.length, start + LONGEST);
    while (end > start + 1 && !telling.has(words.slice(start, end).join(' '))) end--;
    found.push(...(telling.get(words.slice(start, end).join(' ')) ?? []));
  }
  return found;
}

/** Every word in these names. */
export const WORDS_THAT_TELL: ReadonlySet<string> = new Set(
  [...TELLING.keys(), ...TELLING_OF_PRODUCTS.keys()].flatMap(name => name.split(' ')),
);
