import { type Food, foodWithName } from './catalog.ts';
import { asClaimed } from './claims.ts';
import { comesInTastes, isReady, isTaste, productAmong } from './flavors.ts';
import { isHarmlessInFront } from './harmlessWords.ts';
import { beforeLastName, foodsNamedIn, headOf, nameEndingAt } from './heads.ts';
import { withoutMakers } from './makers.ts';
import { coatedFood, isChocolate, mealOf, medleyOf } from './mixtures.ts';
import { shelfOfNoFood } from './noFood.ts';
import { type Phrase, phrasesOf } from './phrases.ts';
import { isPrinted, writtenOut } from './receipts.ts';
import { nameOf, wordsOf } from './words.ts';

export type ProductFood = {
  food: Food;
  /** If false, the food is only a suggestion, which the user should check. */
  isSure: boolean;
};

/** The food in front of these is a taste, a coating or a filling: "cheddar flavored popcorn". */
const SAYS_TASTE = new Set(
  wordsOf('flavor flavour flavored flavoured covered coated dipped glazed infused filled stuffed'),
);

function withoutTastes(words: readonly string[]): readonly string[] {
  const place = words.findIndex(word => SAYS_TASTE.has(word));
  if (place < 0) return words;
  const start = nameEndingAt(words, place)?.start ?? place;
  return [...words.slice(0, start), ...withoutTastes(words.slice(place + 1))];
}

type Part = {
  words: string[];
  /** All foods that it names, except those that are only tastes. */
  named: Food[];
  /** Set for what follows "with", "in" and the like. */
  isAside: boolean;
};

/** These join two phrases: "Salt & Vinegar Chips", "Cookies 'n Cream", "Peanut Butter on Crackers". */
const JOINING = new Set(['and', 'or', 'n', 'on']);

/** Returns the parts of a title, which commas and words such as "with" separate. */
function partsOf(phrases: readonly Phrase[]) {
  const parts: Part[] = [];
  let isAside = false;
  let words: string[] = [];
  for (const phrase of phrases) {
    words.push(...phrase.words);
    if (JOINING.has(phrase.next)) continue;
    const named = foodsNamedIn(withoutTastes(words));
    parts.push({ words, named, isAside });
    // In "Ready to Bake Cookie Dough" and "Bag of Apples", the food is named behind the connective.
    const namesNext = named.length === 0 && ['to', 'of'].includes(phrase.next);
    isAside = phrase.next !== ',' && (isAside || !namesNext);
    words = [];
  }
  return parts;
}

/** Returns whether a title names a food by a brand that only makes this one. */
function isBranded({ brands }: Food, words: readonly string[]) {
  const text = ` ${words.join(' ')} `;
  return brands.some(brand => text.includes(` ${nameOf(wordsOf(brand)).join(' ')} `));
}

/** With one of these at its end, a title is about another product than it names: "Key Lime Pie Bar". */
const UNKNOWN_PRODUCTS = new Set(
  wordsOf('bar beverage bite dessert drink filling kit mix sauce snack spread topping'),
);
const isUnknownProduct = ({ words }: Part) => UNKNOWN_PRODUCTS.has(words[words.length - 1]);

/** What titles mean that end with these words. Recipes mean an amount or a pan. */
const LAST_WORDS: Record<string, string> = {
  bar: 'granola bars',
  bowl: 'frozen meals',
  curry: 'frozen meals',
  skillet: 'frozen meals',
};

/** Behind other words, these are the taste or the scent of another product: "Radiant Mint". */
const SCENTS = new Set(['lavender', 'mint', 'vanilla']);
const isScent = (words: readonly string[]) =>
  SCENTS.has(words[words.length - 1]) && !words.slice(0, -1).every(isHarmlessInFront);

/**
 * The words behind a product's name only tell its sort if it comes in many: "Mountain Dew Code Red".
 * They can make another food of an ingredient, as in "chocolate mousse".
 */
function productIn(part: Part): ProductFood {
  const { words, named } = part;
  const head = headOf(words, { mayNameMaker: true });
  const isKnownByMaker =
    head && comesInTastes(head) ? (food: Food) => isBranded(food, words) : () => false;
  const product = productAmong([
    ...named.filter(food => !isKnownByMaker(food)),
    ...(head ? [head] : []),
  ]);
  if (product === head) return { food: head, isSure: !isScent(words) };
  const meant = head ? undefined : foodWithName(LAST_WORDS[words[words.length - 1]] ?? '');
  if (meant && !isReady(product) && !isTaste(product) && !named.some(isChocolate))
    return { food: meant, isSure: true };
  const food = asClaimed(product, words);
  const isSort = comesInTastes(product) && (head !== undefined || !isUnknownProduct(part));
  // "Cheddar Jalapeño"
  const endsWithTaste = head !== undefined && headOf(beforeLastName(words)) === product;
  const isSure = food !== undefined && (isSort || endsWithTaste || isBranded(product, words));
  return { food: food ?? product, isSure };
}

/** A title that lists this many foods names what something is made of: "Bean, Cheese, Rice Wrap". */
const LIST_OF_FOODS = 3;

function productAmongParts(parts: readonly Part[]): ProductFood | undefined {
  const naming = parts.filter(({ named }) => named.length > 0);
  const subjects = naming.filter(({ isAside }) => !isAside);
  if (naming.length === 0) return undefined;
  if (subjects.length === 0) {
    const { food, isSure } = productIn(naming[naming.length - 1]);
    return { food, isSure: isSure && comesInTastes(food) };
  }

  const first = productIn(subjects[0]);
  if (isReady(first.food)) return first;
  // In "Peas, Carrots & Spinach Baby Food" and "Corn with Coconut Milk Soup", the product follows
  // what it is made of.
  const others = comesInTastes(first.food) ? subjects : naming;
  const ready = others.map(productIn).find(({ food, isSure }) => isSure && isReady(food));
  if (ready) return ready;
  const allNamed = naming.flatMap(({ named }) => named);
  const meal = mealOf(allNamed);
  if (meal) return { food: meal, isSure: true };
  if (comesInTastes(first.food)) return first;

  const foods = new Set(subjects.flatMap(({ named }) => named));
  const isList = subjects.length > 1 && foods.size >= LIST_OF_FOODS;
  const mixture = isList ? medleyOf([...foods]) : coatedFood(subjects[0].named, allNamed);
  if (mixture) return { food: mixture, isSure: true };
  const isTaste = parts.slice(0, parts.indexOf(subjects[0])).some(isUnknownProduct);
  return { ...first, isSure: first.isSure && !isTaste && !isList };
}

/** Nobody sells one berry: "Country Crisp Strawberry 500g" only tastes of it. */
const SINGLE_BERRY = /\b(\w*berry|cherry|grape)(?=\s*(,|\d|$))/gi;

/** "Stage 2 Pears", "2nd Foods Peas & Carrots" */
const FOR_BABIES =
  /\b(baby foods?|stage \d|\d(st|nd|rd|th) foods?|\d+\+? months?|toddlers?)\b(?!.*formula)/i;

/** Returns the food that a product is, by its title or by the name on a receipt. */
export function foodOfProduct(title: string): ProductFood | undefined {
  const text = isPrinted(title) ? writtenOut(title) : title.replace(SINGLE_BERRY, '$& flavored');
  if (shelfOfNoFood(text)) return undefined;
  const babyFood = FOR_BABIES.test(text) ? foodWithName('baby food') : undefined;
  if (babyFood) return { food: babyFood, isSure: true };
  return productAmongParts(partsOf(phrasesOf(withoutMakers(text), { isTitle: true })));
}
