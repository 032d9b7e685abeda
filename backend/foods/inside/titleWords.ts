import { foodWithName } from './catalog.ts';
import { isHarmlessInFront } from './harmlessWords.ts';
import { listOf, sectionsOf } from './textFiles.ts';

/** The groups of `titleWords.txt`, which explains them. */
const groups = new Map(sectionsOf('titleWords.txt').map(({ heading, lines }) => [heading, lines]));
const listed = (heading: string) => (groups.get(heading) ?? []).flatMap(listOf);

const onlyAlone = new Set(listed('only alone'));
const onlyWhole = new Set(listed('only as the whole name'));
const ambiguous = new Set(listed('dishes and ingredients'));

/**
 * Returns whether a name doesn't mean the food behind these words, such as "General Chang's
 * Chicken".
 */
export const isOtherwiseMeant = (name: string, before: readonly string[]) =>
  (onlyAlone.has(name) && !before.every(isHarmlessInFront)) ||
  (onlyWhole.has(name) && before.length > 0) ||
  ambiguous.has(name);

const lastWords = new Map(
  (groups.get('last words') ?? []).flatMap(line => {
    const [food, words] = line.split(': ');
    return listOf(words).map(word => [word, foodWithName(food)] as const);
  }),
);

/** Returns what the last word of a title tells if it belongs to no name of a food: "Almond Bar". */
export const foodToldByLastWord = (word: string) => lastWords.get(word);

const sorts = new Set(listed('sorts'));

/** Returns whether a word behind a food only tells its sort: "Brie Triple Creme". */
export const tellsSort = (word: string) => sorts.has(word);

const madeForIt = new Set(listed('made for it'));

/** Returns whether a word behind a food is a product that is made for it: "Mabo Tofu Sauce". */
export const isMadeForIt = (word: string) => madeForIt.has(word);

const madeOfNext = new Set(listed('made of what follows'));

/** Returns whether a word in front of an ingredient is a product of it: "Bar Chocolate Peanut". */
export const isMadeOfNext = (word: string) => madeOfNext.has(word);

const otherProducts = new Set(listed('other products'));

/** Returns whether a word behind a food makes another product of it: "Walnut Whirligigs". */
export const makesOtherProduct = (word: string) => otherProducts.has(word);

const SINGULAR = `(?<!(dried|fresh|raw|roasted) )(${listed('tastes in the singular').join('|')})(?=\\s*(,|\\d|$))`;
const WEIGHED = `(${listed('tastes if weighed').join('|')})(?=\\s*\\d[\\d.]* ?(oz|g|m?l)\\b)`;
const WRITTEN_LIKE_PRODUCTS = new RegExp(`\\b(${SINGULAR}|${WEIGHED})`, 'gi');

/** Not in "Ranch Dressing" and "Everything Bagel Seasoning". */
const IN_FRONT = new RegExp(
  `\\b(${listed('tastes in front').join('|').replaceAll(' and ', " (&|and|['’]?n['’]?) ")})(?= [a-z])(?!.*\\b(dips?|dressing|mix|salad|sauce|seasoning|style)\\b)`,
  'gi',
);

/** "Sunflower Seeds Ranch" */
const BEHIND_PLURAL = /(?<=[a-z]{3,}s )ranch(?=\s*(,|\d|$))/gi;

const SWEETENED = /\b(agave|honey|maple|monk fruit|stevia|((apple|fruit) )?juice)[ -]sweetened\b/gi;

/**
 * Marks the tastes in a title that are written like a product: "Country Crisp Strawberry 500g".
 * What sweetens it isn't named either.
 */
export const withTastesMarked = (title: string) =>
  title
    .replace(SWEETENED, ' ')
    .replace(IN_FRONT, ' ')
    .replace(BEHIND_PLURAL, ' ')
    .replace(WRITTEN_LIKE_PRODUCTS, '$& flavored');
