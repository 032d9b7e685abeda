import { type Food, foodWithName } from './catalog.ts';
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
export function productIn({ words, named }: TitlePart): ProductFood {
  const head = headWithTastes(words);
  const product = (head ? [...named, head] : named).reduce((highest, food) =>
    isHigher(highest, food) ? highest : food,
  );
  const behind = behindLastName(words);
  if (product === head) {
    // "Strawberry Bites"
    const isOther = behind.every(isHarmless) && behind.some(makesOtherProduct);
    return { food: head, isSure: comesInTastes(head) || !(isOther || isDishOrScent(words, head)) };
  }
  const told = toldByLastWord(words.at(-1) ?? '');
  if (!head && told && !isTaste(product) && !isReady(product)) return sure(told);
  const isSort = behind.every(
    word => tellsSort(word) || (isHarmless(word) && !makesOtherProduct(word)),
  );
  const isNamed = comesInTastes(product) || (isSort && !isTaste(product));
  return { food: product, isSure: isNamed };
}
