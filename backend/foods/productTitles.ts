import { type Food, foodWithName } from './catalog.ts';
import { asClaimed } from './claims.ts';
import { comesInTastes, isReady, productAmong } from './flavors.ts';
import { foodsNamedIn, headOf, nameEndingAt } from './heads.ts';
import { withoutMakers } from './makers.ts';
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

type Subject = { words: string[]; named: Food[] };

/**
 * Returns the phrases that a title can be about: those before a comma, without what follows "with".
 * "Sea Salt & Pepper Crackers with Cheese" is about the crackers.
 */
function subjectsOf(phrases: readonly Phrase[]) {
  const subjects: Subject[] = [];
  let isSubject = true;
  let joined: string[] = [];
  for (const { words, next } of phrases) {
    joined.push(...words);
    if (['and', 'or', 'n', 'on'].includes(next)) continue;
    const named = foodsNamedIn(withoutTastes(joined));
    if (isSubject && named.length > 0) subjects.push({ words: joined, named });
    // In "Ready to Bake Cookie Dough", the food is named after "to".
    isSubject = next === ',' || (isSubject && named.length === 0 && ['to', 'of'].includes(next));
    joined = [];
  }
  return subjects;
}

/** Returns whether a title names a food by a brand that only makes this one. */
function isBranded({ brands }: Food, words: readonly string[]) {
  const text = ` ${words.join(' ')} `;
  return brands.some(brand => text.includes(` ${nameOf(wordsOf(brand)).join(' ')} `));
}

/** These make another product of everything: "Key Lime Pie Bar", "Pizza Kit". */
const OTHER_PRODUCTS = new Set(['bar', 'bite', 'filling', 'kit', 'mix', 'topping']);

/**
 * The words behind a product's name only tell its sort if it comes in many: "Mountain Dew Code Red".
 * They can make another food of an ingredient, as in "chocolate mousse".
 */
function productIn({ words, named }: Subject): ProductFood {
  const head = headOf(words, { mayNameMaker: true });
  const product = productAmong(head ? [...named, head] : named);
  if (product === head) return { food: head, isSure: true };
  const food = asClaimed(product, words);
  const isOther = !head && OTHER_PRODUCTS.has(words[words.length - 1]);
  const isSure = (comesInTastes(product) && !isOther) || isBranded(product, words);
  return { food: food ?? product, isSure: isSure && food !== undefined };
}

/** The shelves whose foods are sold together: "Broccoli, Cauliflower & Carrots". */
const MIXED: Record<string, string> = { Vegetables: 'mixed vegetables', Cheese: 'cheese' };

const SIDES = new Set(['Pasta', 'Rice & Grains', 'gravy', 'mashed potatoes', 'mixed vegetables']);

/** Recognises a whole meal, such as "Grilled Chicken & Rice". */
function isMeal(foods: readonly Food[]) {
  const meat = foods.findIndex(({ section }) => section.category === 'Meat & Seafood');
  const isSide = ({ name, section }: Food) => SIDES.has(name) || SIDES.has(section.subcategory);
  return meat >= 0 && foods.slice(meat).some(isSide);
}

/** A title that lists this many foods names what something is made of: "Bean, Cheese, Rice Wrap". */
const LIST_OF_FOODS = 3;

/** Returns what several foods are together. */
function mixOf(foods: readonly Food[]) {
  if (isMeal(foods)) return foodWithName('frozen meals');
  const [shelf, ...others] = new Set(foods.map(({ section }) => section.subcategory));
  const isMix = others.length === 0 && new Set(foods).size >= LIST_OF_FOODS;
  return isMix ? foodWithName(MIXED[shelf] ?? '') : undefined;
}

/** "Stage 2 Pears", "2nd Foods Peas & Carrots" */
const FOR_BABIES =
  /\b(baby foods?|stage \d|\d(st|nd|rd|th) foods?|\d+\+? months?|toddlers?)\b(?!.*formula)/i;

/** Returns the food that a product is, by its title or by the name on a receipt. */
export function foodOfProduct(title: string): ProductFood | undefined {
  const text = isPrinted(title) ? writtenOut(title) : title;
  if (shelfOfNoFood(text)) return undefined;
  const babyFood = FOR_BABIES.test(text) && foodWithName('baby food');
  if (babyFood) return { food: babyFood, isSure: true };
  const phrases = phrasesOf(withoutMakers(text), { isTitle: true });
  const subjects = subjectsOf(phrases);
  if (subjects.length === 0) return undefined;

  const [first, ...others] = subjects.map(productIn);
  if (comesInTastes(first.food)) return first;
  // In "Peas, Carrots & Spinach Baby Food", the product follows what it is made of.
  const product = others.find(({ food, isSure }) => isSure && isReady(food));
  if (product) return product;
  const mix = mixOf(phrases.flatMap(({ words }) => foodsNamedIn(withoutTastes(words))));
  if (mix) return { food: mix, isSure: true };
  return { ...first, isSure: first.isSure && subjects.length < LIST_OF_FOODS };
}
