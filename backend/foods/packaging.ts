import { listOf } from './textFiles.ts';

/**
 * How a product is sold or kept, which changes how long it keeps: soup can be canned, chilled,
 * frozen or left over. Long-life milk is sealed, too.
 */
export type Packaging = 'leftover' | 'cooked' | 'frozen' | 'chilled' | 'sealed';

const WRITTEN: [Packaging, RegExp][] = [
  ['leftover', /\bleft[- ]?overs?\b/i],
  ['frozen', /(?<!\b(never|not|previously) )\bfrozen\b/i],
  ['sealed', /\b(canned|tinned|tins?|uht|long[- ]life|shelf[- ]stable)\b/i],
  // "Fresh Mint Gum" only tastes fresh.
  ['chilled', /\b(chilled|refrigerated|deli|fresh(?! (mint|breath)))\b/i],
];

/** Foods from other shelves that are usually sold frozen. */
const SOLD_FROZEN = new Set(
  listOf(`breaded shrimp, chicken nuggets, fish sticks, frozen fruit, meatballs, mixed seafood,
    yorkshire puddings`),
);

type Kind = { food: string | null; shelf: string | null };

const MEAT = new Set(['Poultry', 'Beef & Pork', 'Seafood']);
/** "Homemade Soup", but not "Homemade Jam" */
const DISHES = new Set(['Prepared Meals', 'Frozen Meals', 'Pasta Sauces', 'Beans & Canned Goods']);

function preparationOf(title: string, shelf: string | null): Packaging | undefined {
  if (DISHES.has(shelf ?? '') && /\bhome[- ]?(made|cooked)\b/i.test(title)) return 'leftover';
  const isCooked = /\b(cooked|rotisserie|grilled|roasted)\b/i.test(title);
  return MEAT.has(shelf ?? '') && isCooked ? 'cooked' : undefined;
}

/** Returns how a product is sold, by its title or else by what is usual for its food. */
export function packagingOf(title: string, { food, shelf }: Kind): Packaging | undefined {
  const written = WRITTEN.find(([, words]) => words.test(title))?.[0];
  const isUsuallyFrozen = shelf === 'Frozen Meals' || SOLD_FROZEN.has(food ?? '');
  return written ?? preparationOf(title, shelf) ?? (isUsuallyFrozen ? 'frozen' : undefined);
}
