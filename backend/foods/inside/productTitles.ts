import { foodOfBrand, type Named, narrowerOf } from './brandProducts.ts';
import { brandIn } from './brands.ts';
import { type Food, foodWithName } from './catalog.ts';
import { asClaimed, withPlainClaims } from './claims.ts';
import { comesInTastes, isHigher, isReady, isTaste } from './flavors.ts';
import { beforeLastName, behindLastName, foodsNamedIn, isProduce } from './foodAtPhraseEnd.ts';
import { isHarmless } from './harmlessWords.ts';
import { mixtureOf } from './mixtures.ts';
import { categoryOfNoFood } from './noFood.ts';
import { endsInPlural, type ProductFood, produceBesides, productIn, sure } from './partProducts.ts';
import { isFromReceipt, writtenOut } from './receipts.ts';
import { partsOfTitle, type TitlePart } from './titleParts.ts';
import { isMadeOfNext, withTastesMarked } from './titleWords.ts';
import { plainText, wordsOf } from './words.ts';

// Which food is "Larderix Greek Yogurt, Honey & Almond, 500 g"? A title names the product, its
// tastes and its maker in any order. These steps tell them apart:
//
// 1. Soap is no food, whatever it smells of (`notFood.txt`).
// 2. The brand is set aside. What it makes tells which of the named foods is the product, or which
//    one isn't even named (`brandProducts.ts`).
// 3. Commas, brackets and words such as "with" split the rest into parts. What follows "with" or
//    stands in brackets only counts if no other part names a food.
// 4. The highest food is the product: yogurt tastes of honey, but honey doesn't taste of yogurt
//    (`titles.txt`). The words around it can leave doubts (`partProducts.ts`).
// 5. Several ingredients can make another product: chicken and rice are a meal (`mixtures.txt`).
// 6. "Dairy-free" and other claims are about the product, wherever they stand (`claims.ts`).
//
// Whatever leaves doubts is only a suggestion, because a wrong food is worse than none.

const foodsIn = (parts: readonly TitlePart[]) => parts.flatMap(({ named }) => named);

/** Returns whether a title names a food itself, and not only a mixture that makes it. */
const isNamedIn = (parts: readonly TitlePart[], food: Food) =>
  parts.some(({ named, words }) => named.some(one => asClaimed(one, words) === food));

/** Returns the product if nothing tastes of it. In "Corn with Coconut Milk Soup", it comes last. */
function readyProduct(product: ProductFood, parts: readonly TitlePart[]) {
  const last = comesInTastes(product.food) ? product : productIn(parts[parts.length - 1]);
  return [product, last].find(({ food }) => isReady(food) && isNamedIn(parts, food));
}

/** Returns what all foods in a title are together: "Grilled Chicken & Rice". */
function mixtureIn(parts: readonly TitlePart[], product: ProductFood): ProductFood | undefined {
  const named = foodsIn(parts);
  const isDish = comesInTastes(product.food) && isNamedIn(parts, product.food);
  const mixture = mixtureOf(named, isDish ? product.food : undefined);
  // "Broccoli Cauliflower Pasta" isn't only vegetables.
  const isAllProduce = mixture?.product && isProduce(mixture.product);
  if (!mixture || (isAllProduce && !isProduce(named.at(-1)))) return undefined;
  // "Almond Chocolate Beverage" is no candy.
  const isNamedOtherwise = parts.some(({ words }) => !behindLastName(words).every(isHarmless));
  return mixture.product && !isNamedOtherwise
    ? sure(mixture.product)
    : { ...product, isSure: false };
}

/** "Ham & Cheddar" is neither ham nor cheddar, and "Kale, Apple & Mango" is no kale. */
const isOneOfSeveral = ({ food }: ProductFood, ingredients: readonly Food[]) =>
  produceBesides(food, ingredients).length > 1 ||
  (!comesInTastes(food) && ingredients.some(other => !isTaste(other) && !narrowerOf(food, other)));

/** "Red Pepper, Crushed", "Lowfat Milk, Chocolate", "Wine, Table, White" */
function turnedAround([{ words }, ...others]: readonly TitlePart[]) {
  const name = words.slice(beforeLastName(words).length).filter(word => !isHarmless(word));
  for (const { words: sort, named, isAside } of others) {
    if (isAside) return undefined;
    const food =
      foodWithName([...sort, ...words]) ??
      (name.length === 1 ? foodWithName([...sort, ...name]) : undefined);
    if (food || named.length > 0) return food;
  }
  return undefined;
}

/** Returns whether a title begins with what is made of a food: "Puffs, White Cheddar". */
function beginsWithProduct([{ words }]: readonly TitlePart[]) {
  const place = words.findIndex(isMadeOfNext);
  return place >= 0 && foodsNamedIn(words.slice(0, place + 1)).length === 0;
}

/**
 * Returns the product that a title is about. Of several equally high foods, the first part names
 * it.
 */
function productAmong(parts: readonly TitlePart[]): ProductFood | undefined {
  const naming = parts.filter(({ named }) => named.length > 0);
  if (naming.length === 0) return undefined;
  const turned = turnedAround(parts);
  if (turned) return sure(turned);

  const subjects = naming.filter(({ isAside }) => !isAside);
  const products = (subjects.length > 0 ? subjects : naming).map(productIn);
  const product = products.reduce((highest, other) =>
    isHigher(other.food, highest.food) ? other : highest,
  );
  const known = readyProduct(product, naming) ?? mixtureIn(naming, product);
  if (known) return known;
  const ingredients = [
    ...subjects.flatMap(({ namedBefore }) => namedBefore),
    ...products.map(({ food }) => food),
  ];
  // "Sauce for Kung Pao Chicken" is no chicken.
  const isInFront = beginsWithProduct(parts);
  const isOther = !comesInTastes(product.food) && (subjects.length === 0 || isInFront);
  const isOnlyMentioned = subjects.length === 0 && (isInFront || foodsIn(naming).length > 1);
  return isOther || isOnlyMentioned || isOneOfSeveral(product, ingredients)
    ? { ...product, isSure: false }
    : product;
}

/** What is sold by volume, or called a drink, only tastes of these: "Barley Water Lemon 1 L". */
const SOLD_BY_WEIGHT = new Set(['Produce', 'Meat & Seafood', 'Bakery']);
const DRINK =
  /\d ?(fl\.? ?oz|[mc]?l|lit(er|re)s?)\b|\b(beverage|(cold|fresh(ly)?)[ -]pressed|diet|drink|sparkling)\b/i;

const FLAVOR =
  /\b((?:(?!(?:in|of|with) )[\w&'-]+ ){1,4})(?:flavou?red|glazed|infused) (?=([a-z][^,]*))/g;

/** Leaves out what a product tastes of: "Coffee Flavored Ice Cream", but not "Flavored Milk". */
const withoutFlavor = (title: string) =>
  title.replace(FLAVOR, (written, flavor, product) => {
    const [tastes, products, together] = [flavor, product, flavor + product].map(part =>
      foodsNamedIn(wordsOf(part)),
    );
    if (tastes.length === 0) return written;
    // "Chocolate Flavored Syrup" is chocolate syrup, and "Chocolate Flavored Sauce" no chocolate.
    if (together.length < tastes.length + products.length) return flavor;
    if (products.length === 0) return together.at(-1) === tastes.at(-1) ? written : flavor;
    return ' ';
  });

/** "Kona Macadamia Nut Company, Dark Chocolate" */
const MAKER =
  /^[^,]*\b(bakery|brands?|co|company|corp|farms?|foods?|house|inc|kitchens?|llc|ltd|mills?)\.?(, (inc|llc|ltd)\.?)?, (?=[a-z])/;

function namedIn(title: string, isDrink: boolean): Named {
  const parts = partsOfTitle(withoutFlavor(title.trimStart().replace(MAKER, '')));
  const product = productAmong(parts);
  const [naming, ...others] = parts.filter(({ named }) => named.length > 0);
  const isTasteOfDrink =
    isDrink &&
    product &&
    SOLD_BY_WEIGHT.has(product.food.section.category) &&
    !product.food.name.endsWith(' juice');
  return {
    title,
    foods: foodsIn(parts),
    product: isTasteOfDrink ? { ...product, isSure: false } : product,
    isPlainPlural:
      others.length === 0 &&
      naming?.named.length === 1 &&
      endsInPlural(naming) &&
      // "Mr Kipling Lemon Slices" names a shape in the plural, and no food.
      foodWithName(naming.words.slice(-1)) !== undefined,
  };
}

/** A claim is about the product, wherever it stands: "Just Like Feta, Dairy-Free". */
const claimedIn = (title: string, food?: Food) =>
  asClaimed(food, wordsOf(withPlainClaims(plainText(title)).split(/\bwith\b/)[0]));

/** Some receipts leave out the spaces: "TradWmealBread750g". */
const JOINED = /[a-z][A-Z][a-z]+[A-Z\d]/;
const BETWEEN_JOINED = /(?<=[a-z])(?=[A-Z\d])/g;

/** Returns the food that a product is, by its title or by the name on a receipt. */
export const foodOfProduct = (title: string): ProductFood | undefined =>
  foodNamedBy(title) ??
  (JOINED.test(title) ? foodNamedBy(title.replace(BETWEEN_JOINED, ' ')) : undefined);

function foodNamedBy(title: string): ProductFood | undefined {
  const text = isFromReceipt(title) ? writtenOut(title) : withTastesMarked(title);
  if (categoryOfNoFood(text)) return undefined;
  const { brand, rest } = brandIn(text);
  // "YoCrunch Strawberry with Granola" is no granola.
  const named = namedIn(brand ? rest.split(/\bwith\b/)[0] : rest, DRINK.test(title));
  const food = claimedIn(text, named.product?.food);
  // Of "HBO W/ALMNDS", only the almonds are known.
  const isSure = named.product?.isSure === true && !text.startsWith('with ');
  const product = named.product && food && { ...named.product, food, isSure };
  if (!brand) return product;
  const usual = claimedIn(text, brand.food) ?? brand.food;
  const made = foodOfBrand(brand, usual, { ...named, product });
  return made && { ...made, food: claimedIn(text, made.food) ?? made.food };
}
