import { memoize } from '../../core/memoize.ts';
import { type Content, foodWithName, withBroader } from './catalog.ts';
import { absentIn } from './claims.ts';
import {
  allExcept,
  asSeasoned,
  contentsIn,
  contentsInPlaceOfGrain,
  contentsWithout,
  EVERYTHING,
  hiddenIn,
  mentionedIn,
} from './contents.ts';
import { withoutBrand } from './contentsOfBrand.ts';
import { householdGoodsIn } from './householdGoods.ts';
import { categoryOfNoFood } from './noFood.ts';
import { contentsInForeignWords } from './otherLanguages.ts';
import { packingIn, phrasesOf } from './phrases.ts';
import { isFromReceipt, writtenOut } from './receipts.ts';
import { contentsToldBy, TELLING_OF_PRODUCTS } from './tellingWords.ts';

/** Categories of things that nobody eats, unlike vitamins. */
const NEVER_EATEN = new Set<string | undefined>([
  'Personal Care',
  'Household Paper',
  'Household Cleaners',
  'Pets & Household',
]);

/**
 * Returns everything that a product may contain by its title, which can mention more than its
 * food: "Greek Yogurt with Almonds".
 */
export const contentsOfProduct = memoize((title: string, foodName: string): readonly Content[] => {
  const food = foodWithName(foodName);
  const { rest, ...brand } = withoutBrand(isFromReceipt(title) ? writtenOut(title) : title, food);
  const phrases = phrasesOf(rest, { isTitle: true });
  const denied = [...brand.denied, ...phrases.flatMap(({ words }) => absentIn(words))];
  const mentioned = [
    ...mentionedIn(phrases, food && withBroader(food)),
    ...contentsInForeignWords(title),
    ...phrases.flatMap(({ words }) => contentsToldBy(words, TELLING_OF_PRODUCTS)),
    // "Rice in Chicken Broth", "Chips Cooked in Peanut Oil"
    ...contentsIn(packingIn(rest), []),
    ...(food ? hiddenIn(phrases, food) : []),
  ];
  if (!food) {
    // "Double Roll Paper Towels" contain no rolls, but food can also be called like a thing.
    const thing = householdGoodsIn(title) ?? (mentioned.length === 0 ? title : '');
    const isNeverEaten = NEVER_EATEN.has(categoryOfNoFood(thing));
    return isNeverEaten ? [] : allExcept(EVERYTHING, denied);
  }
  return [
    ...contentsWithout(asSeasoned(food, phrases), denied),
    ...allExcept(
      [...contentsInPlaceOfGrain(food, phrases), ...brand.contained, ...mentioned],
      denied,
    ),
  ];
});
