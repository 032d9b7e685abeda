import { listOf } from './textFiles.ts';

/**
 * How a product is sold, which changes how long it keeps: soup can be canned, chilled or frozen.
 * Long-life milk is sealed, too.
 */
export type Packaging = 'frozen' | 'chilled' | 'sealed';

const WRITTEN: [Packaging, RegExp][] = [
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

/** Returns how a product is sold, by its title or else by what is usual for its food. */
export function packagingOf(title: string, { food, shelf }: Kind): Packaging | undefined {
  const written = WRITTEN.find(([, words]) => words.test(title))?.[0];
  const isUsuallyFrozen = shelf === 'Frozen Meals' || SOLD_FROZEN.has(food ?? '');
  return written ?? (isUsuallyFrozen ? 'frozen' : undefined);
}
