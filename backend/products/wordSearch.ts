import type { Value } from '../core/database.ts';
import { foodsCalled } from '../foods/searchWords.ts';

/** Further words are ignored, because each makes the search slower. */
const MOST_WORDS = 20;

/** Stands for a text without letters or digits. It finds nothing; an empty search would find everything. */
const NO_WORD = '-';

/** How the singular and the plural of a word end. */
const ENDINGS = [
  [/ies$/i, 'y'],
  [/y$/i, 'ies'],
  [/(?<=[osxz]|[cs]h)es$/i, ''],
  [/(?<!s)s$/i, ''],
  [/(?<![sy])$/i, 's'],
  [/(?<=o|[cs]h|[sxz])$/i, 'es'],
] as const;

const SHORTEST_FORM = 3;

/** The word in its other number: "tomatoes" also finds "tomato", "curry" finds "curries". */
const otherForms = (word: string) =>
  ENDINGS.filter(([ending]) => ending.test(word))
    .map(([ending, other]) => word.replace(ending, other))
    .filter(form => form.length >= SHORTEST_FORM);

const typedWords = (text: string) =>
  // An accent may be a character of its own behind its letter.
  (text.match(/[\p{L}\p{M}\p{N}]+/gu) ?? (text.trim() ? [NO_WORD] : [])).slice(0, MOST_WORDS);

const anyOf = (forms: string[]) => `(${forms.join(' OR ')})`;
const quoted = (form: string) => `"${form}"`;

const wholeWord = (word: string) => anyOf([word, ...otherForms(word)].map(quoted));

/** Only what was typed may be a beginning: "peas" finds no peaches. */
const wordOrBeginning = (word: string) =>
  anyOf([`${quoted(word)}*`, ...otherForms(word).map(quoted)]);

// Both find all words of a text in any order, in the tables of words. Without a word they are empty.
export const wholeWords = (text: string) => typedWords(text).map(wholeWord).join(' AND ');
export const wordBeginnings = (text: string) => typedWords(text).map(wordOrBeginning).join(' AND ');

const IS_FOOD = `products.coreIngredientId IN (
  SELECT id FROM coreIngredients WHERE name IN (SELECT value FROM json_each(?)))`;

/**
 * A condition on `products`: each word stands in the name or the brand, or is what people also call this food or
 * its kind; or all words together are.
 */
export function productsCalled(text: string): [sql: string, ...values: Value[]] {
  const words = typedWords(text);
  const foods = (typed: string) => JSON.stringify(typed === NO_WORD ? [] : foodsCalled(typed));
  const each = words.map(
    () =>
      `(products.id IN (SELECT rowid FROM productWords WHERE productWords MATCH ?) OR ${IS_FOOD})`,
  );
  return [
    `(${each.join(' AND ') || 'TRUE'} OR ${IS_FOOD})`,
    ...words.flatMap(word => [wordOrBeginning(word), foods(word)]),
    foods(words.join(' ')),
  ];
}
