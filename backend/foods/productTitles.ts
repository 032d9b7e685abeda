import { foodWithName } from './catalog.ts';
import { comesInTastes, isReady, isTaste } from './flavors.ts';
import { withoutMakers } from './makers.ts';
import { coatedFood, mealOf, medleyOf } from './mixtures.ts';
import { shelfOfNoFood } from './noFood.ts';
import { isUnknownProduct, type ProductFood, productIn, sure } from './partProducts.ts';
import { phrasesOf } from './phrases.ts';
import { isPrinted, writtenOut } from './receipts.ts';
import { partsOf, type TitlePart } from './titleParts.ts';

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

  // "Diced Tomatoes with Basil, Garlic & Oregano" isn't a list of foods.
  const isTasty = !isTaste(first.food);
  const foods = new Set(
    subjects.flatMap(({ named }) => named).filter(food => !isTasty || !isTaste(food)),
  );
  const isList = subjects.length > 1 && foods.size >= LIST_OF_FOODS;
  const mixture = isList ? medleyOf([...foods]) : coatedFood(subjects[0].named, allNamed);
  if (mixture) return sure(mixture);
  // "All-Purpose Sauce, Kale"
  const isTasteOfOther = parts.slice(0, parts.indexOf(subjects[0])).some(isUnknownProduct);
  return { ...first, isSure: first.isSure && !isTasteOfOther && !isList };
}

/** Nobody sells one berry: "Country Crisp Strawberry 500g" only tastes of it. */
const SINGLE_BERRY = /\b(\w*berry|cherry|grape|chocolate chip)(?=\s*(,|\d|$))/gi;

/** "Stage 2 Pears", "2nd Foods Peas & Carrots" */
const FOR_BABIES =
  /\b(baby foods?|stage \d|\d(st|nd|rd|th) foods?|\d+\+? months?|toddlers?|plum organics)\b(?!.*formula)/i;

/** Returns the food that a product is, by its title or by the name on a receipt. */
export function foodOfProduct(title: string): ProductFood | undefined {
  const text = isPrinted(title) ? writtenOut(title) : title.replace(SINGLE_BERRY, '$& flavored');
  if (shelfOfNoFood(text)) return undefined;
  const babyFood = FOR_BABIES.test(text) ? foodWithName('baby food') : undefined;
  if (babyFood) return sure(babyFood);
  return productAmongParts(partsOf(phrasesOf(withoutMakers(text), { isTitle: true })));
}
