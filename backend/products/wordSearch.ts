import { joined, type Sql, sql } from '../core/database/sql.ts';
import {
  foodOfNote,
  foodOfProduct,
  foodsCalled,
  isOneThing,
  isPrinted,
  spelledThing,
  wordsMeantIn,
  wordsOf,
  writtenWordsOf,
} from '../foods/whichFood.ts';
import { hasWords } from './hasWords.ts';

/** Further words are ignored, because each makes the search slower. */
export const MOST_WORDS = 20;

/**
 * Used for a text without letters or digits. It finds nothing, whereas an empty search would find
 * everything.
 */
const NO_WORD = '-';

/** The endings of words in the singular and the plural. */
const ENDINGS = [
  [/ies$/i, 'y'],
  [/y$/i, 'ies'],
  [/(?<=[osxz]|[cs]h)es$/i, ''],
  [/(?<!s)s$/i, ''],
  // "Tomatos"
  [/(?<=o)s$/i, 'es'],
  [/(?<![sy])$/i, 's'],
  [/(?<=o|[cs]h|[sxz])$/i, 'es'],
] as const;

const SHORTEST_FORM = 3;

/**
 * Returns the plural of a singular and the other way round, so that "tomatoes" also finds "tomato".
 */
const otherForms = (word: string) =>
  ENDINGS.filter(([ending]) => ending.test(word))
    .map(([ending, other]) => word.replace(ending, other))
    .filter(form => form.length >= SHORTEST_FORM);

/** "M&M’s" is one word: its letters alone would find mangoes. */
const WORD = /(?<![\p{L}\p{N}])\p{L}(?:&\p{L})+(?![\p{L}\p{N}])|[\p{L}\p{M}\p{N}]+/gu;

function typedWords(text: string) {
  // An accent may be a separate character after its letter.
  const words =
    text.replace(/(?<=\p{L})['’]s\b/gu, '').match(WORD) ?? (text.trim() ? [NO_WORD] : []);
  // Many names have "&" instead.
  const telling = words.filter(word => !/^and$/i.test(word));
  return (telling.length > 0 ? telling : words).slice(0, MOST_WORDS);
}

const anyOf = (forms: string[]) => `(${forms.join(' OR ')})`;
const quoted = (form: string) => `"${form.replaceAll('&', ' ')}"`;

const wholeWord = (word: string) => anyOf([word, ...otherForms(word)].map(quoted));

/**
 * Only the typed word itself may be the beginning of a longer one: "peas" must not find "peach" by
 * way of "pea".
 */
const wordOrBeginning = (word: string) =>
  anyOf([`${quoted(word)}*`, ...otherForms(word).map(quoted)]);

// These two search the tables of words for all words of a text, in any order. They are empty if the
// text is.
export const wholeWords = (text: string) => typedWords(text).map(wholeWord).join(' AND ');
export const wordBeginnings = (text: string) => typedWords(text).map(wordOrBeginning).join(' AND ');

/** Selects the products of a food by its name. */
export const isOfFood = (name: string) =>
  sql`products.coreIngredientId = (SELECT id FROM coreIngredients WHERE name = ${name})`;
const isOfFoods = (names: string[]) =>
  sql`products.coreIngredientId IN (SELECT id FROM coreIngredients WHERE name IN ${names})`;

/**
 * Returns a condition on `products`. Each word must be in the name or the brand, or in another name
 * of the food or its kind; or all words together must be the name of a food.
 */
function productsCalled(text: string, options?: Parameters<typeof foodsCalled>[1]) {
  const words = typedWords(text);
  const foods = (typed: string) => (typed === NO_WORD ? [] : foodsCalled(typed, options));
  const each = words.map(
    word => sql`(${hasWords(wordOrBeginning(word))} OR ${isOfFoods(foods(word))})`,
  );
  return sql`(${joined([sql`TRUE`, ...each], ' AND ')} OR ${isOfFoods(foods(words.join(' ')))})`;
}

/** The search fields take no longer text. Recognising a food in much more would take too long. */
export const LONGEST_SEARCH = 200;

function foodMeant(text: string) {
  const typed = text.slice(0, LONGEST_SEARCH);
  return isPrinted(typed) ? foodOfProduct(typed)?.food : foodOfNote(typed);
}

/**
 * Returns the food that a search names alone: "white rice" is rice, but "bean and
 * cheese" aren't beans.
 */
export const foodNamed = (text: string) =>
  isOneThing(text.slice(0, LONGEST_SEARCH)) ? foodMeant(text)?.name : undefined;

/** Returns a search as it was meant: "chese" as "cheese", and "papertowels" as "paper towels". */
function spelledSearches(text: string) {
  if (isPrinted(text)) return [];
  const typed = text.slice(0, LONGEST_SEARCH);
  const food = wordsMeantIn(writtenWordsOf(typed)).join(' ');
  const thing = spelledThing(typed);
  // "Matches" only lose their plural, and must not find matcha.
  const asWritten = [wordsOf(typed).join(' '), writtenWordsOf(typed).join(' ')];
  return [food, thing].filter(spelled => !asWritten.includes(spelled));
}

type ReadSearch = {
  /** Selects the products. */
  condition: Sql;
  /** The search without typing errors. */
  meant: string;
};

/**
 * Reads a search for products. If `isFound` returns that no product is called like the text, even
 * if that is misspelt, the condition selects those of the food that it is about: "frozen peas"
 * finds peas, and "ORG OAT MILK 64OZ" finds oat milk.
 */
export function readSearch(text: string, isFound: (isNamedSo: Sql) => boolean): ReadSearch {
  const named = productsCalled(text);
  if (isFound(named)) return { condition: named, meant: text };
  for (const meant of spelledSearches(text)) {
    const condition = productsCalled(meant);
    if (isFound(condition)) return { condition, meant };
  }
  const food = foodMeant(text);
  const condition = food ? isOfFood(food.name) : productsCalled(text, { withSorts: true });
  return { condition, meant: text };
}
