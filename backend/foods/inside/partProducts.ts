import { type Food, foodWithName, withBroader } from './catalog.ts';
import { comesInTastes, isHigher, isReady, isSavoryTaste, isTaste } from './flavors.ts';
import {
  beforeLastName,
  behindLastName,
  headOf,
  isProduce,
  turnedAround,
} from './foodAtPhraseEnd.ts';
import { isHarmless } from './harmlessWords.ts';
import type { TitlePart } from './titleParts.ts';
import {
  foodToldByLastWord,
  isMadeForIt,
  isOtherwiseMeant,
  makesOtherProduct,
  tellsSort,
} from './titleWords.ts';

export type ProductFood = {
  food: Food;
  /** If false, the food is only a suggestion, which the user should check. */
  isSure: boolean;
};

export const sure = (food: Food): ProductFood => ({ food, isSure: true });

/** Returns the food at the end of some words, without the tastes behind it: "Almonds Sea Salt". */
function headWithTastes(words: readonly string[]): Food | undefined {
  const head = headOf(words, { mayNameMaker: true });
  const before = beforeLastName(words);
  if (!head || !isTaste(head) || before.length === words.length) return head;
  const other = headWithTastes(before);
  return other && isHigher(other, head) ? other : head;
}

/** "General Chang's Chicken" is a dish, and "Radiant Mint" a scent. */
function isDishOrScent(words: readonly string[], food: Food) {
  const before = beforeLastName(words);
  const name = words.slice(before.length).join(' ');
  return foodWithName(name) === food && isOtherwiseMeant(name, before);
}

const isLastInPlural = ({ words, isPlural }: TitlePart) =>
  isPlural && behindLastName(words).length === 0;

/**
 * Returns whether a part ends with a food in the plural, which tastes rarely do: "Sunbeam Raisins".
 */
export const endsInPlural = (part: TitlePart) =>
  part.namedBefore.length === 0 && isLastInPlural(part);

/**
 * Returns the fruit or vegetable that is sold if its name ends the part in the plural: "Champagne
 * Mangoes" are no champagne. "Tater Tots Seasoned Potatoes" are made of it.
 */
function freshProduce(part: TitlePart) {
  const { words, named } = part;
  const turned = turnedAround(words);
  if (turned) return turned;
  const last = headOf(words, { mayNameMaker: true });
  if (!endsInPlural(part) || !last || !isProduce(last)) return undefined;
  // "Marshmallow Pumpkins" only look like them.
  const shaped = named.find(({ name }) => name === 'marshmallows');
  const isMade = named.some(
    food => isReady(food) || (food !== last && withBroader(food).includes(last)),
  );
  return shaped ?? (isMade ? undefined : last);
}

const isFruit = ({ section }: Food) => section.subcategory === 'Fruits';

/** "Banana Fruit" is nothing but bananas. */
const ANY_FRUIT = foodWithName('fruit');

/** Returns the other fruit and vegetables next to one of them. */
export const produceBesides = (food: Food, named: readonly Food[]) =>
  named.filter(
    other =>
      [food, other].every(isProduce) &&
      ![food, ANY_FRUIT].includes(other) &&
      !withBroader(food).includes(other),
  );

/** "Orange Peach Mango" and "Apple Lemon Cayenne Ginger" are the tastes of drinks. */
function isMixOfTastes({ named, isPlural }: TitlePart, food: Food) {
  const others = isPlural ? [] : produceBesides(food, named);
  return (
    others.length > 1 ||
    (isFruit(food) && others.some(isFruit)) ||
    // "Mango Chipotle"
    (isSavoryTaste(food) && named.some(isFruit))
  );
}

/** Returns whether a food is cooked or kept in wine, spirits or vinegar. */
const isMadeWithIt = ({ name, section }: Food) =>
  ['Meal', 'Meat & Seafood'].includes(section.category) ||
  ['Pasta', 'Rice & Grains', 'Pasta Sauces'].includes(section.subcategory) ||
  name.startsWith('pickle');

/**
 * Returns the alcohol or vinegar at the end of a part: "Coffee Porter" and "Raspberry Vinegar" only
 * taste of food, but "Chicken Marsala" is a dish, and "Chips Malt Vinegar" taste of it.
 */
function liquidIn({ words, named, namedBefore }: TitlePart) {
  const last = headOf(words, { mayNameMaker: true });
  if (!last || named.some(isMadeWithIt) || behindLastName(words).length > 0) return undefined;
  const isVinegar = withBroader(last).some(({ name }) => name === 'vinegar');
  const isOnlyTaste = namedBefore.length > 0 || named.some(comesInTastes);
  const isProduct = isVinegar ? !isOnlyTaste : last.section.category === 'Adult Beverage';
  return isProduct ? last : undefined;
}

/** "Goat Milk Caramel Sauce" doesn't only taste of caramel. */
function sweetSauceIn({ words }: TitlePart) {
  const last = words.at(-1) === 'sauce' ? headOf(words, { mayNameMaker: true }) : undefined;
  return last && isTaste(last) ? last : undefined;
}

/** Nothing tastes of these, but they taste of snacks and drinks: "Greek Yogurt Feta Dressing". */
const NEVER_A_TASTE = /\b(?<!cotton )(candy|coffee|dressing|gum|vinaigrette)$/;

function neverTasteIn(part: TitlePart) {
  const last = headOf(part.words, { mayNameMaker: true });
  // "Pinwheels Fudge & Marshmallow Cookies"
  const isInPlural = last && comesInTastes(last) && isLastInPlural(part);
  return isInPlural || NEVER_A_TASTE.test(part.words.join(' ')) ? last : undefined;
}

/**
 * Returns the product that a part of a title is about. Of several equally high foods, it is the
 * last.
 */
export function productIn(part: TitlePart): ProductFood {
  const { words, named } = part;
  const sold = freshProduce(part) ?? liquidIn(part) ?? sweetSauceIn(part) ?? neverTasteIn(part);
  if (sold) return sure(sold);
  const head = headWithTastes(words);
  // "Garlic Bread Loaf" is still garlic bread.
  const product = (head ? [...named, head] : named).reduce((highest, food) =>
    isHigher(highest, food) || withBroader(highest).includes(food) ? highest : food,
  );
  const told = foodToldByLastWord(words.at(-1) ?? '');
  const isBlock = product.section.subcategory === 'Cheese';
  if (!head && told && !isTaste(product) && !isReady(product) && !isBlock) return sure(told);
  const behind = behindLastName(words);
  if (comesInTastes(product))
    return {
      food: product,
      isSure: !behind.some(word => isMadeForIt(word) && !product.name.endsWith(word)),
    };
  if (head && withBroader(product).includes(head)) {
    // "Strawberry Bites"
    const isOther = behind.every(isHarmless) && behind.some(makesOtherProduct);
    return {
      food: product,
      isSure: !isOther && !isDishOrScent(words, head) && !isMixOfTastes(part, head),
    };
  }
  // "Ostrich Steak" isn't beef. What stands behind a name only tells its sort if we know it.
  const isChanged = beforeLastName(words).length < words.length;
  const isSort =
    product.section.category === 'Adult Beverage' ||
    behind.every(
      word =>
        tellsSort(word) ||
        (isBlock && word === 'bar') ||
        (isHarmless(word) && !makesOtherProduct(word)),
    );
  return { food: product, isSure: !isTaste(product) && !isChanged && isSort };
}
