import { categoriesOfThings, categoryOfNoFood } from './noFood.ts';
import { isFromReceipt, writtenOut } from './receipts.ts';
import { linesOf, listOf } from './textFiles.ts';
import { wordsOf } from './words.ts';

/**
 * Returns the category of the thing that a title or a text on a receipt is about, or undefined if it
 * is food: "LNDRY DET" is kept with the cleaners.
 */
export const categoryOfGoods = (title: string) =>
  categoryOfNoFood(isFromReceipt(title) ? writtenOut(title) : title);

/** The lines of `householdGoods.txt`, which explains them. */
const GOODS = linesOf('householdGoods.txt').map(line => {
  const [name, others] = line.split(': ');
  return {
    name,
    category: categoryOfNoFood(name),
    wordings: [name, ...listOf(others)].map(wordsOf),
  };
});

/**
 * Returns the name of the household goods that a title or a text on a receipt is about: "PPR TWL
 * 6RL" are paper towels. A "paper towel holder" and "dog shampoo" are kept on other shelves.
 */
export function householdGoodsIn(title: string) {
  const written = wordsOf(writtenOut(title));
  const words = new Set(written);
  const categories = categoriesOfThings(written);
  const isNamed = (wording: readonly string[]) => wording.every(word => words.has(word));
  return GOODS.find(
    ({ category, wordings }) =>
      wordings.some(isNamed) && [...categories].every(other => other === category),
  )?.name;
}
