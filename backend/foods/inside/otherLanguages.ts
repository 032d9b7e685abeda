import { memoize } from '../../core/memoize.ts';
import type { Content } from './catalog.ts';
import { isForeign } from './spelling.ts';
import { listOf, sectionsOf } from './textFiles.ts';
import { plainText, wordsOf } from './words.ts';

/** Finds the words of `otherLanguages.txt`, whose beginning explains them. */
const oneOf = (names: readonly string[]) =>
  new RegExp(`\\b(${names.join('|').replaceAll('*', '[a-z]*')})\\b`, 'g');

const [told, nothing] = sectionsOf('otherLanguages.txt').map(({ lines }) => lines);

const NAMES = Array.from(
  Map.groupBy(told, line => line.split(': ')[0] as Content),
  ([content, lines]) => {
    const names = lines.flatMap(line => listOf(line.split(': ')[1]));
    return { content, names, written: oneOf(names) };
  },
);
const NO_CONTENTS = oneOf(nothing.flatMap(listOf));

/** "Laktosefrei", "ohne Milch", "sans gluten" */
const ABSENT =
  /\b(ohne|sans|sin|senza|zonder|sem|utan|uten|uden|bez) [a-z]+|\b[a-z]+(frei|vrij|fri)\b/g;

/** Separates words that an apostrophe joins: "d'oeufs", "all'uovo", but not "za'atar". */
export const withoutElisions = (text: string) =>
  text.replace(/(?<!\p{L})([cdjlmnst]|qu|un|[dn]?ell|[ds]?[au]ll|coll)['’](?=\p{L}{2})/giu, '$1 ');

const wordsIn = (text: string) =>
  plainText(withoutElisions(text))
    .replace(/[^a-z]+/g, ' ')
    .replace(ABSENT, ' ')
    .replace(NO_CONTENTS, ' ')
    .split(' ')
    .filter(Boolean);

const isEnglish = memoize((word: string) => !wordsOf(word).some(isForeign));

/**
 * Returns what the words name that English lacks: "100 g Haselnüsse". If most words are foreign,
 * the others are, too: "nata para montar".
 */
export function contentsInForeignWords(text: string) {
  const words = wordsIn(text);
  const foreign = words.filter(word => !isEnglish(word));
  const isOtherLanguage = 2 * foreign.length > words.filter(word => word.length > 2).length;
  return contentsNamedBy(isOtherLanguage ? words : foreign);
}

function contentsNamedBy(words: readonly string[]) {
  const text = words.join(' ');
  return NAMES.filter(({ written }) => text.search(written) >= 0).map(({ content }) => content);
}

/** Shorter words are too similar to others. */
const SHORTEST_MISREAD = 6;

/** Returns a text, and all forms of it in which one letter can't be read. */
const withUnreadLetter = (text: string) => [
  text,
  ...Array.from(text, (_, place) => `${text.slice(0, place)}?${text.slice(place + 1)}`),
];

const withLostLetter = (text: string) =>
  text.length > SHORTEST_MISREAD
    ? Array.from(text, (_, place) => text.slice(0, place) + text.slice(place + 1))
    : [];

/**
 * What long names look like in a photo if one letter wasn't read. "^" is the beginning of a word.
 */
const MISREAD = new Map(
  NAMES.flatMap(({ content, names }) =>
    names
      .filter(name => name.replaceAll('*', '').length >= SHORTEST_MISREAD)
      .flatMap(name => {
        const start = name.startsWith('*') ? '' : '^';
        const letters = name.replaceAll('*', '');
        return [...withUnreadLetter(letters), ...withLostLetter(letters)].map(
          form => [start + form, content] as const,
        );
      }),
  ),
);

const LONGEST_MISREAD = Math.max(...Array.from(MISREAD.keys(), form => form.length));

/** "Rindfleischetikettierungsüberwachungsaufgabenübertragungsgesetz" */
const LONGEST_WORD = 80;

/** Returns what a misread word may name: "mandein" are almonds. */
const contentsMisread = memoize((written: string) => {
  const word = written.slice(0, LONGEST_WORD);
  const found: Content[] = [];
  for (let start = 0; start <= word.length - SHORTEST_MISREAD; start++) {
    const longest = Math.min(word.length, start + LONGEST_MISREAD);
    for (let end = start + SHORTEST_MISREAD; end <= longest; end++) {
      for (const form of withUnreadLetter(word.slice(start, end))) {
        const content = MISREAD.get(form) ?? (start === 0 ? MISREAD.get(`^${form}`) : undefined);
        if (content) found.push(content);
      }
    }
  }
  return found;
});

/** Returns what a list of ingredients names in another language, even if a letter was misread. */
export function contentsInOtherLanguage(ingredients: string) {
  const words = wordsIn(ingredients);
  const misread = words.filter(word => !isEnglish(word)).flatMap(contentsMisread);
  return [...new Set([...contentsNamedBy(words), ...misread])];
}
