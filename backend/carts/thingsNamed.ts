import {
  categoryOfNoFood,
  householdGoodsIn,
  namesNoOtherThing,
  spelledThing,
  wordsOf,
} from '../foods/whichFood.ts';
import type { Product } from '../products/tables.ts';
import { productsNamed } from './offers.ts';

/**
 * What tells only the sort of a thing behind its name: "sunscreen SPF 50", "shampoo for dry hair".
 */
const SORT_OF_THING =
  / ((for|spf|with) .*|\d.*|(bar|bottle|gel|liquid|pod|powder|refill|spray|stick|tube)s?)$/i;

/** There are special things for these: "baby shampoo", "shampoo for dogs". */
const HAS_ITS_OWN = /\b(baby|car|carpet|cat|dog|pet)(?=s?\b)/i;

/**
 * Returns the names that a thing may be sold by: "Dawn dish soap 500 ml", "dish soap
 * 500 ml", "dish soap".
 */
const shorterNames = (title: string) =>
  new Set(
    [title, title.replace(SORT_OF_THING, '')].flatMap(text => {
      // "Toilet paper 12"
      const words = text.split(/\s+/).filter(word => !/^\d+$/.test(word));
      return words.map((_, start) => words.slice(start).join(' '));
    }),
  );

/**
 * Returns things that aren't food. If no shop sells "Dawn dish soap", this is other dish soap, but
 * "headache tablets" aren't any tablets.
 */
export function thingsNamed(written: string): Product[] {
  // Whoever asks for pills takes tablets.
  const title = written.replace(/\b(pill|capsule|caplet)(?=s?\b)/i, 'tablet');
  const kind = categoryOfNoFood(title);
  const owner = title.match(HAS_ITS_OWN)?.[0] ?? '';
  for (const [place, name] of [...shorterNames(title)].entries()) {
    const words = new Set(wordsOf(name));
    const found = productsNamed(name).filter(
      ({ productName }) =>
        categoryOfNoFood(productName) === kind &&
        productName.toLowerCase().includes(owner.toLowerCase()) &&
        // "Roast" doesn't mean roasted almonds.
        words.isSubsetOf(new Set(wordsOf(productName))) &&
        (place === 0 || (kind && namesNoOtherThing(productName, title))),
    );
    if (found.length > 0) return found;
  }
  // "TP" and "Charmin" are toilet paper, and "tooth paste" is toothpaste.
  const goods = owner
    ? undefined
    : (householdGoodsIn(title) ?? householdGoodsIn(spelledThing(title)));
  return goods && goods !== title ? thingsNamed(goods) : [];
}
