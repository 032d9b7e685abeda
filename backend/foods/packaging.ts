import { listOf, sectionsOf } from './textFiles.ts';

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

/** The groups of foods and shelves in `packaging.txt`, which explains them. */
const [
  USUALLY_FROZEN,
  LEFT_OVER_IF_HOMEMADE,
  COOKED,
  LEFT_OVER_IF_TYPED,
  LEFT_OVER_IF_TYPED_AS_PREPARED,
] = sectionsOf('packaging.txt').map(({ lines }) => new Set(lines.flatMap(listOf)));

type Kind = {
  food: string | null;
  shelf: string | null;
  /** Set if somebody has typed the name, without a brand or a barcode. */
  isTyped?: boolean;
};

const isIn = (group: ReadonlySet<string>, { food, shelf }: Kind) =>
  group.has(food ?? '') || group.has(`/${shelf}`);

/** Returns how a product is sold, by its title or else by what is usual for its food. */
export function packagingOf(title: string, kind: Kind): Packaging | undefined {
  const written = WRITTEN.find(([, words]) => words.test(title))?.[0];
  if (written) return written;
  if (/\bhome[- ]?(made|cooked)\b/i.test(title) && isIn(LEFT_OVER_IF_HOMEMADE, kind)) {
    return 'leftover';
  }
  const isPrepared = /\b(cooked|boiled|cut)\b/i.test(title);
  if (
    kind.isTyped &&
    (isIn(LEFT_OVER_IF_TYPED, kind) || (isPrepared && isIn(LEFT_OVER_IF_TYPED_AS_PREPARED, kind)))
  ) {
    return 'leftover';
  }
  const isCooked = /\b(cooked|rotisserie|grilled|roasted)\b/i.test(title);
  if (isCooked && isIn(COOKED, kind)) return 'cooked';
  return isIn(USUALLY_FROZEN, kind) ? 'frozen' : undefined;
}
