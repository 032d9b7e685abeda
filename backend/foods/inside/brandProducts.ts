import { type Brand, isMadeBy } from './brands.ts';
import { type Food, foodWithName, withBroader } from './catalog.ts';
import {
  canTasteOf,
  comesInTastes,
  highestOf,
  isHigher,
  isReady,
  isSweetProduct,
  isTaste,
} from './flavors.ts';
import { type ProductFood, sure } from './partProducts.ts';
import { wordsOf } from './words.ts';

// A brand's title names its product, or only its taste: "Silk Almond" is almond milk, and "Gatorade
// Fruit Punch" is no juice. What the brand makes decides.

/** What a title names, apart from its brand. */
export type Named = {
  title: string;
  /** All foods that it names. */
  foods: readonly Food[];
  /** The food that the title would be about without the brand. */
  product?: ProductFood;
  /** Set if it names one food only, in the plural: "Sunbeam Raisins". */
  isPlainPlural: boolean;
};

/** Returns the narrower one of two foods, or undefined if neither is a kind of the other. */
export const narrowerOf = (food: Food, other: Food) =>
  [food, other].find(one => withBroader(one).includes(one === food ? other : food));

const shelfOf = ({ section }: Food) => section.subcategory;

/** Sandwich cookies are cookies: with a maker of cookies, "Fudge Sandwich" is no sandwich. */
const isSortOf = (usual: Food, { name }: Food) =>
  foodWithName([...wordsOf(name), ...wordsOf(usual.name).slice(-1)]) === usual;

/**
 * Candy is shaped like anything, and meals are called after anything: "Haribo
 * Cherries", "Madras Lentils".
 */
const isCalledAfterAnything = ({ name, section }: Food) =>
  section.category === 'Meal' || ['candy', 'hard candy', 'chocolate', 'gummies'].includes(name);

/** "Mutti Cherry Tomatoes" are canned ones. */
const isMadeOfIt = (usual: Food, food: Food) =>
  withBroader(food).some(broader => withBroader(usual).includes(broader));

/** Returns whether the title names another product of the brand, and not only a taste. */
function isOtherProduct(
  { food, isSure }: ProductFood,
  brand: Brand,
  usual: Food,
  { title, isPlainPlural }: Named,
) {
  // "Jack Daniel's & Cola" is no soft drink.
  if (usual.section.category === 'Adult Beverage' && food.section.category === 'Beverages') {
    return false;
  }
  const isFarFromUsual = !isCalledAfterAnything(usual) && shelfOf(food) !== shelfOf(usual);
  if (isFarFromUsual && !canTasteOf(usual, food)) return true;
  // Milk doesn't come in tastes: whatever else is named leaves doubts.
  if (!isSure) return !comesInTastes(usual) && !brand.isOnlyThis && !isTaste(food);
  if (isSortOf(usual, food)) return false;
  if (isFarFromUsual && isPlainPlural && !brand.isOnlyThis && !isMadeOfIt(usual, food)) return true;
  const isOnlyTaste = isSweetProduct(usual) && isHigher(usual, food);
  // "Mama Mary's Pizza Sauce" names nothing else.
  if (!brand.isOnlyThis && comesInTastes(food) && foodWithName(title) === food) return !isOnlyTaste;
  // "Classico Four Cheese Alfredo" is another sauce.
  if (shelfOf(food) === 'Pasta Sauces' && shelfOf(usual) === 'Pasta Sauces') return true;
  if (brand.isOnlyThis || (brand.range && comesInTastes(usual))) {
    // Candy tastes of lemonade, but ice cream tastes of candy.
    const isMadeOfUsual = isHigher(food, usual) && food.section.category !== 'Beverages';
    return isReady(food) && isMadeOfUsual;
  }
  const isFresh = food.section.category === 'Produce';
  const isAsHigh =
    !isHigher(usual, food) && (comesInTastes(food) || shelfOf(food) === shelfOf(usual));
  return isAsHigh || (!comesInTastes(usual) && !isFresh && !isTaste(food));
}

/**
 * Returns the kind of a food that a title names by its first word: "Silk Almond" is almond milk.
 */
function kindOf(usual: Food, title: string) {
  const [noun] = wordsOf(usual.name).slice(-1);
  return wordsOf(title)
    .map(word => foodWithName([word, noun]))
    .find(kind => kind && kind !== usual && withBroader(kind).includes(usual));
}

/** "Old El Paso Green Chiles" are canned ones, because it sells no others. */
const madeOf = ({ range = [] }: Brand, foods: readonly Food[]) =>
  range
    .flatMap(name => foodWithName(name) ?? [])
    .find(made => foods.some(food => withBroader(made).includes(food)));

/** Makers leave out what is clear to their buyers: "Old El Paso Refried". */
function shortenedName({ range = [] }: Brand, title: string) {
  const words = wordsOf(title);
  const isNamed = (name: string) => {
    const telling = wordsOf(name).slice(0, -1);
    return telling.length > 0 && telling.every(word => words.includes(word));
  };
  const name = range.find(isNamed);
  return name ? foodWithName(name) : undefined;
}

/** "King Arthur Yellow Cake" is only the mix for it. */
function madeFor({ range = [] }: Brand, { food, isSure }: ProductFood) {
  const words = wordsOf(food.name);
  const name = range.find(made => made.startsWith(`${words.join(' ')} `));
  // Chips taste of cheese, but only dressing tastes of blue cheese.
  const isTelling = comesInTastes(food) || words.length > 1;
  return isSure && isTelling && name ? foodWithName(name) : undefined;
}

/** "Toll House Chips" are no potato chips. */
function sortMade({ range = [] }: Brand, { title, foods }: Named) {
  if (foods.length !== 1) return undefined;
  const [noun] = wordsOf(title.replace(/\d.*/, '')).slice(-1);
  if (!noun || foodWithName([noun]) !== foods[0]) return undefined;
  const name = range.find(made => made.includes(' ') && wordsOf(made).slice(-1)[0] === noun);
  return name ? foodWithName(name) : undefined;
}

/** Returns the food from a maker's range that a title names, whatever else it names. */
function madeFood(brand: Brand, named: Named) {
  const { title, foods, product } = named;
  const { food: usual } = brand;
  // Soup tastes of the beans that its maker sells, too.
  const isNoTaste = (food: Food) =>
    isMadeBy(brand, food) && !(usual && isHigher(usual, food) && comesInTastes(usual));
  const isClear = product?.isSure && !brand.isOnlyThis;
  if (product && (isClear ? isMadeBy(brand, product.food) : isNoTaste(product.food))) {
    return product.food;
  }
  const isNamed = usual || (product?.isSure && comesInTastes(product.food));
  return (
    (product && madeFor(brand, product)) ??
    sortMade(brand, named) ??
    highestOf(foods.filter(isNoTaste)) ??
    (isNamed ? undefined : (madeOf(brand, foods) ?? shortenedName(brand, title)))
  );
}

/**
 * "Hershey's Syrup Chocolate" and "Velveeta Shells & Cheese" only complete the name of one product.
 */
const isRestOfName = (usual: Food, { foods }: Named) =>
  foods.length > 0 &&
  foods.every(({ name }) => wordsOf(name).every(word => wordsOf(usual.name).includes(word)));

/** Returns which of its foods a brand's title is about. */
export function foodOfBrand(brand: Brand, usual: Food | undefined, named: Named) {
  const { title, product } = named;
  if (usual && brand.isOnlyThis && isRestOfName(usual, named)) return sure(usual);
  const made = madeFood(brand, named);
  if (made) return sure(made);
  if (!usual) {
    return product && { ...product, isSure: product.isSure && comesInTastes(product.food) };
  }
  const narrower = product && narrowerOf(product.food, usual);
  if (narrower) return sure(narrower);
  const kind = kindOf(usual, title);
  if (kind) return sure(kind);
  return product && isOtherProduct(product, brand, usual, named) ? product : sure(usual);
}
