import { type Food, foodWithName } from './catalog.ts';
import { asClaimed } from './claims.ts';
import { comesInTastes, isReady, isTaste, productAmong } from './flavors.ts';
import { isHarmlessInFront } from './harmlessWords.ts';
import { beforeLastName, headOf } from './heads.ts';
import { withoutMakers } from './makers.ts';
import { coatedFood, isChocolate, mealOf, medleyOf } from './mixtures.ts';
import { shelfOfNoFood } from './noFood.ts';
import { phrasesOf } from './phrases.ts';
import { isPrinted, writtenOut } from './receipts.ts';
import { partsOf, type TitlePart } from './titleParts.ts';
import { nameOf, wordsOf } from './words.ts';

export type ProductFood = {
  food: Food;
  /** If false, the food is only a suggestion, which the user should check. */
  isSure: boolean;
};

const sure = (food: Food): ProductFood => ({ food, isSure: true });

/** With one of these at its end, a title is about another product than it names: "Key Lime Pie Bar". */
const UNKNOWN_PRODUCTS = new Set(
  wordsOf('bar beverage bite dessert drink filling kit mix sauce snack spread topping'),
);

/** What titles mean that end with these words. Recipes mean an amount or a pan. */
const LAST_WORDS: Record<string, string> = {
  bar: 'granola bars',
  bowl: 'frozen meals',
  curry: 'frozen meals',
  dinner: 'frozen meals',
  meal: 'frozen meals',
  shake: 'protein shakes',
  skillet: 'frozen meals',
};

const lastWord = ({ words }: TitlePart) => words[words.length - 1];

/** Behind other words, these are the taste or the scent of another product: "Radiant Mint". */
const SCENTS = new Set(['lavender', 'mint', 'vanilla']);
function isScent({ words }: TitlePart) {
  const place = words.findLastIndex(word => word !== 'bean');
  return SCENTS.has(words[place]) && !words.slice(0, place).every(isHarmlessInFront);
}

/** Alone, a chili is a pepper. "Original Spicy Chili" is a stew. */
const isStew = ({ words }: TitlePart) =>
  words.length > 1 && words.at(-1) === 'chili' && beforeLastName(words).length === words.length - 1;

/** Returns whether a part of a title names a food by a brand that only makes this one. */
function isBranded({ brands }: Food, { words }: TitlePart) {
  const text = ` ${words.join(' ')} `;
  return brands.some(brand => text.includes(` ${nameOf(wordsOf(brand)).join(' ')} `));
}

/** Returns the product if only its last word tells it: "Almond Bar", "Beef Skillet". */
function productOfLastWord(part: TitlePart, named: Food) {
  const isMadeOf = lastWord(part) === 'bar' ? !isReady(named) : !comesInTastes(named);
  const isTold = !part.isAside && isMadeOf && !isTaste(named);
  return isTold && !part.named.some(isChocolate)
    ? foodWithName(LAST_WORDS[lastWord(part)] ?? '')
    : undefined;
}

/** Returns the product that a part of a title is about, if it ends with the name of a food. */
function productWithHead(part: TitlePart, head: Food): ProductFood {
  // A maker is known for one food but makes others, too: "Philadelphia Cheesecake".
  const others = comesInTastes(head)
    ? part.named.filter(food => !isBranded(food, part))
    : part.named;
  const product = productAmong([...others, head]);
  if (product === head) return { food: head, isSure: !isScent(part) };
  // "Cheddar Jalapeño"
  const endsWithTaste = headOf(beforeLastName(part.words)) === product;
  const isSure = comesInTastes(product) || endsWithTaste || isBranded(product, part);
  return { food: product, isSure };
}

/** Recognises "Artichoke Burgers", whose last word names a food that it isn't. */
function isOfOtherFood({ words, named }: TitlePart) {
  const endsWithName = beforeLastName(words).length < words.length;
  const before = named.at(-2);
  return endsWithName && before !== undefined && !isTaste(before);
}

/**
 * Returns the product that a part of a title is about, if other words follow the food that it names.
 * They only tell the sort if the food comes in many: "Mountain Dew Code Red". They can make another
 * food of an ingredient, as in "chocolate mousse".
 */
function productWithSort(part: TitlePart): ProductFood {
  const product = productAmong(part.named);
  const other = productOfLastWord(part, product);
  if (other) return sure(other);
  const isSort = comesInTastes(product) && !UNKNOWN_PRODUCTS.has(lastWord(part));
  // "Merlot Napa Valley"
  const isDrink = product.section.category === 'Adult Beverage' && part.named.length === 1;
  const isSure = (isSort && !isOfOtherFood(part)) || isDrink || isBranded(product, part);
  return { food: product, isSure };
}

function productIn(part: TitlePart): ProductFood {
  const stew = isStew(part) ? foodWithName('chili con carne') : undefined;
  if (stew) return sure(stew);
  const head = headOf(part.words, { mayNameMaker: true });
  const { food, isSure } = head ? productWithHead(part, head) : productWithSort(part);
  const claimed = food === head ? head : asClaimed(food, part.words);
  return { food: claimed ?? food, isSure: isSure && claimed !== undefined };
}

/** A title that lists this many foods names what something is made of: "Bean, Cheese & Rice Delight". */
const LIST_OF_FOODS = 3;

function productAmongParts(parts: readonly TitlePart[]): ProductFood | undefined {
  const naming = parts.filter(({ named }) => named.length > 0);
  const subjects = naming.filter(({ isAside }) => !isAside);
  if (naming.length === 0) return undefined;
  if (subjects.length === 0) {
    const { food, isSure } = productIn(naming[naming.length - 1]);
    return { food, isSure: isSure && comesInTastes(food) };
  }

  // "Red Pepper, Crushed"
  const [before, behind] = parts;
  const turned = behind && !behind.isAside && foodWithName([...behind.words, ...before.words]);
  if (turned) return sure(turned);

  const first = productIn(subjects[0]);
  if (isReady(first.food)) return first;
  // In "Peas, Carrots & Spinach Baby Food" and "Corn with Coconut Milk Soup", the product follows
  // what it is made of.
  const others = comesInTastes(first.food) ? subjects : naming;
  const ready = others.map(productIn).find(({ food, isSure }) => isSure && isReady(food));
  if (ready) return ready;
  const allNamed = naming.flatMap(({ named }) => named);
  const meal = mealOf(allNamed);
  if (meal) return sure(meal);
  const dish = subjects.map(productIn).find(({ food, isSure }) => isSure && comesInTastes(food));
  if (dish) return dish;

  const foods = new Set(subjects.flatMap(({ named }) => named));
  const isList = subjects.length > 1 && foods.size >= LIST_OF_FOODS;
  const mixture = isList ? medleyOf([...foods]) : coatedFood(subjects[0].named, allNamed);
  if (mixture) return sure(mixture);
  // "All-Purpose Sauce, Kale"
  const isTasteOfOther = parts
    .slice(0, parts.indexOf(subjects[0]))
    .some(part => UNKNOWN_PRODUCTS.has(lastWord(part)));
  return { ...first, isSure: first.isSure && !isTasteOfOther && !isList };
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
  if (babyFood) return sure(babyFood);
  return productAmongParts(partsOf(phrasesOf(withoutMakers(text), { isTitle: true })));
}
