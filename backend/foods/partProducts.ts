import { type Food, foodWithName, withBroader } from './catalog.ts';
import { asClaimed } from './claims.ts';
import { comesInTastes, isReady, isTaste, productAmong } from './flavors.ts';
import { isHarmlessInFront } from './harmlessWords.ts';
import { beforeLastName, foodsNamedIn, headOf } from './heads.ts';
import { isChocolate, isMeat } from './mixtures.ts';
import type { TitlePart } from './titleParts.ts';
import { nameOf, wordsOf } from './words.ts';

export type ProductFood = {
  food: Food;
  /** If false, the food is only a suggestion, which the user should check. */
  isSure: boolean;
};

export const sure = (food: Food): ProductFood => ({ food, isSure: true });

const lastWord = ({ words }: TitlePart) => words[words.length - 1];

/** With one of these at its end, a title is about another product than it names: "Key Lime Pie Bar". */
const UNKNOWN_PRODUCTS = new Set(
  wordsOf('bar beverage bite dessert drink filling kit mix sauce snack spread topping'),
);
export const isUnknownProduct = (part: TitlePart) => UNKNOWN_PRODUCTS.has(lastWord(part));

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

/** "Ham & Cheddar" is neither ham nor cheddar. */
function isOneOfTwo({ words, firstHalf }: TitlePart, head: Food) {
  const [last, ...others] = foodsNamedIn(words.slice(firstHalf));
  const isOther = (food: Food) =>
    !isTaste(food) && !withBroader(food).includes(head) && !withBroader(head).includes(food);
  return (
    !comesInTastes(head) &&
    last === head &&
    others.length === 0 &&
    foodsNamedIn(words.slice(0, firstHalf)).some(isOther)
  );
}

/** "Ground Turkey Roll" only has the shape of a roll, and a lobster roll has more in it. */
const isRollOfMeat = ({ named }: TitlePart, { name }: Food) =>
  name === 'rolls' && named.some(isMeat);

const ANIMALS = new Set(['chicken', 'turkey', 'beef', 'pork', 'lamb']);

/** Raw meat is sold by its cut, so that "General Chang's Chicken" is a dish. */
function isDishOfMeat({ words }: TitlePart, { name }: Food) {
  const before = beforeLastName(words);
  const isWithoutCut = before.length === words.length - 1 && words.at(-1) === name;
  return ANIMALS.has(name) && isWithoutCut && !before.every(isHarmlessInFront);
}

/** Returns the product if only its last word tells it: "Almond Bar", "Beef Skillet". */
function productOfLastWord(part: TitlePart, named: Food) {
  const isMadeOf = lastWord(part) === 'bar' ? !isReady(named) : !comesInTastes(named);
  const isTold = !part.isAside && isMadeOf && !isTaste(named);
  return isTold && !part.named.some(isChocolate)
    ? foodWithName(LAST_WORDS[lastWord(part)] ?? '')
    : undefined;
}

/** The shelves whose foods are only tastes of what these brands make: "Gatorade Fruit Punch". */
const TASTES_OF_BRANDS: Record<string, readonly string[]> = {
  cola: ['Juices'],
  'energy drinks': ['Juices'],
  'ice cream': ['Baking', 'Pastries', 'Nuts & Sweets'],
  soup: ['Frozen Meals'],
  'sparkling water': ['Juices'],
  'sports drinks': ['Juices'],
  tea: ['Juices'],
};

/** Makers are known for one food but make others, too: "Philadelphia Cheesecake". */
const isByMakerOfOther = (food: Food, part: TitlePart, head: Food) =>
  isBranded(food, part) && !TASTES_OF_BRANDS[food.name]?.includes(head.section.subcategory);

/** Returns the product that a part of a title is about, if it ends with the name of a food. */
function productWithHead(part: TitlePart, head: Food): ProductFood {
  const others = comesInTastes(head)
    ? part.named.filter(food => !isByMakerOfOther(food, part, head))
    : part.named;
  const branded = others.find(food => comesInTastes(head) && isBranded(food, part));
  const product = branded ?? productAmong([...others, head]);
  if (product === head) {
    const isDoubtful = [isScent, isOneOfTwo, isRollOfMeat, isDishOfMeat].some(doubts =>
      doubts(part, head),
    );
    return { food: head, isSure: !isDoubtful };
  }
  // "Cheddar Jalapeño"
  const endsWithTaste = headOf(beforeLastName(part.words)) === product;
  const isSure = comesInTastes(product) || endsWithTaste || isBranded(product, part);
  return { food: product, isSure };
}

/** Recognises "Artichoke Burgers", which aren't burgers. "Steak Crisps" are crisps. */
function isOfOtherFood({ words, named }: TitlePart, product: Food) {
  const endsWithName = beforeLastName(words).length < words.length;
  const [last, before] = named.toReversed();
  if (!endsWithName || last !== product || !before) return false;
  return !isTaste(before) && !(isReady(last) && isMeat(before));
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
  const isSort = comesInTastes(product) && !isUnknownProduct(part);
  // "Merlot Napa Valley"
  const isDrink = product.section.category === 'Adult Beverage' && part.named.length === 1;
  const isSure = (isSort && !isOfOtherFood(part, product)) || isDrink || isBranded(product, part);
  return { food: product, isSure };
}

/** Returns the product that a part of a title is about, if it stands for itself. */
export function productIn(part: TitlePart): ProductFood {
  const stew = isStew(part) ? foodWithName('chili con carne') : undefined;
  if (stew) return sure(stew);
  const head = headOf(part.words, { mayNameMaker: true });
  const { food, isSure } = head ? productWithHead(part, head) : productWithSort(part);
  const claimed = food === head ? head : asClaimed(food, part.words);
  return { food: claimed ?? food, isSure: isSure && claimed !== undefined };
}
