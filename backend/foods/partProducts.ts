import { type Food, foodWithName, withBroader } from './catalog.ts';
import { comesInTastes, isHigher, isReady, isTaste } from './flavors.ts';
import { isHarmless, isHarmlessInFront } from './harmlessWords.ts';
import { beforeLastName, behindLastName, headOf } from './heads.ts';
import type { TitlePart } from './titleParts.ts';
import { isOnlyMeantAlone, makesOtherProduct, tellsSort, toldByLastWord } from './titleWords.ts';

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
  const isNamed = isOnlyMeantAlone(name) && foodWithName(name) === food;
  return isNamed && !before.every(isHarmlessInFront);
}

/** Returns the product that a part of a title is about. Of several equally high foods, it is the last. */
export function productIn({ words, named, namedBefore, isPlural }: TitlePart): ProductFood {
  const behind = behindLastName(words);
  const last = headOf(words, { mayNameMaker: true });
  const isOnlyName = isPlural && behind.length === 0 && namedBefore.length === 0;
  if (isOnlyName && last?.section.category === 'Produce') {
    // "Champagne Mangoes" are no champagne, but "Tater Tots Seasoned Potatoes" are tots.
    const isMadeOfLast = (food: Food) => food !== last && withBroader(food).includes(last);
    if (!named.some(isMadeOfLast)) return sure(last);
  }
  const head = headWithTastes(words);
  const product = (head ? [...named, head] : named).reduce((highest, food) =>
    isHigher(highest, food) ? highest : food,
  );
  if (product === head) {
    // "Strawberry Bites"
    const isOther = behind.every(isHarmless) && behind.some(makesOtherProduct);
    return { food: head, isSure: comesInTastes(head) || !(isOther || isDishOrScent(words, head)) };
  }
  const told = toldByLastWord(words.at(-1) ?? '');
  if (!head && told && !isTaste(product) && !isReady(product)) return sure(told);
  // "Ostrich Steak" isn't beef. What stands behind a name only tells its sort if we know it.
  const isChanged = beforeLastName(words).length < words.length;
  const isSort =
    !isChanged &&
    behind.every(word => tellsSort(word) || (isHarmless(word) && !makesOtherProduct(word)));
  const isNamed = comesInTastes(product) || (isSort && !isTaste(product));
  return { food: product, isSure: isNamed };
}
