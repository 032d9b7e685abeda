import { namesNoOtherThing } from './noFood.ts';
import { writtenOut } from './receipts.ts';
import { linesOf, listOf } from './textFiles.ts';
import { wordsOf } from './words.ts';

/** The lines of `householdGoods.txt`, which explains them. */
const GOODS = linesOf('householdGoods.txt').map(line => {
  const [name, others] = line.split(': ');
  const names = [name, ...listOf(others)];
  return { name, wordings: names.map(wordsOf), allNames: names.join(' ') };
});

/**
 * Returns the name of the household goods that a title or a text on a receipt is about: "PPR TWL
 * 6RL" are paper towels, but a "paper towel holder" is something else.
 */
export function householdGoodsIn(title: string) {
  const written = writtenOut(title);
  const words = new Set(wordsOf(written));
  const isNamed = (wording: readonly string[]) => wording.every(word => words.has(word));
  return GOODS.find(
    ({ wordings, allNames }) => wordings.some(isNamed) && namesNoOtherThing(written, allNames),
  )?.name;
}
