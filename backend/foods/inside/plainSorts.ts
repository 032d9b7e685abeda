import { memoize } from '../../core/memoize.ts';
import { brandIn } from './brands.ts';
import { withBroader } from './catalog.ts';
import { foodsNamedIn } from './foodAtPhraseEnd.ts';
import { phrasesOf } from './phrases.ts';
import { foodOfProduct } from './productTitles.ts';

/**
 * Returns whether a product's title names no other food than the product itself. Whoever wants
 * "yogurt" expects no strawberries or almonds in it.
 */
export const isPlainSort = memoize((title: string): boolean => {
  const food = foodOfProduct(title)?.food;
  if (!food) return true;
  const named = phrasesOf(brandIn(title).rest, { isTitle: true }).flatMap(({ words }) =>
    foodsNamedIn(words),
  );
  return named.every(
    other => withBroader(food).includes(other) || withBroader(other).includes(food),
  );
});
