import { getSubstitutedProduct } from '../carts/cartItems';
import type {
  ShoppingCartItemEdge,
  ShoppingCartItemShoppingListItemNode,
  ShoppingCartNode,
} from '../carts/catalog/cartsCatalog';
import { missingItems } from '../carts/missingItems';
import { groupSlItems, type SlItemEdge, type SlItemsEntry } from '../shoppingList/listItems';

type ListedEdge = SlItemEdge & Parameters<typeof missingItems>[1][number];

/** A row of the list that isn't in the cart. */
export type MissingIngredient<Edge extends SlItemEdge = SlItemEdge> = SlItemsEntry<Edge> & {
  id: string;
};

export type WantedProduct = NonNullable<ShoppingCartItemShoppingListItemNode['product']>;

export type CartRow<Edge extends SlItemEdge = SlItemEdge> =
  | { kind: 'missing' | 'new'; id: string; ingredient: MissingIngredient<Edge> }
  | { kind: 'line'; id: string; line: ShoppingCartItemEdge; substitutedProduct?: WantedProduct }
  | { kind: 'removed'; id: string; line: ShoppingCartItemEdge };

const SECTION_TITLES = [
  'Not Available',
  'Uncertain (Review These)',
  'Substituted',
  'Matched',
  'New on Your List',
  'Removed',
] as const;
type SectionTitle = (typeof SECTION_TITLES)[number];

export type CartSection<Edge extends SlItemEdge = SlItemEdge> = {
  title: SectionTitle;
  data: CartRow<Edge>[];
};

/** Compares code points, so that the order is the same on every device. */
export const compareTexts = (one: string, other: string) =>
  Number(one > other) - Number(one < other);

/**
 * Recognised foods come first, in the order of their group number. The others keep the order of the
 * shopping list.
 */
function compareGroups(one: { id: string }, other: { id: string }) {
  const [first, second] = [Number(one.id), Number(other.id)];
  const areNumbers = !Number.isNaN(first) && !Number.isNaN(second);
  return areNumbers ? first - second : Number(Number.isNaN(first)) - Number(Number.isNaN(second));
}

/** Returns what is still to buy and not in the cart, in the rows of the list. */
export const missingIngredients = <Edge extends ListedEdge>(
  cart: ShoppingCartNode,
  slItems: readonly Edge[],
): MissingIngredient<Edge>[] =>
  [...groupSlItems(missingItems(cart, slItems)).ingredients]
    .map(([id, entry]) => ({ ...entry, id }))
    .sort(compareGroups);

function sectionOf(line: ShoppingCartItemEdge, substitutedProduct?: WantedProduct): SectionTitle {
  if (line.node.uncertain && line.node.product) return 'Uncertain (Review These)';
  return substitutedProduct ? 'Substituted' : 'Matched';
}

const shelfOf = ({ node }: ShoppingCartItemEdge) => node.product?.category?.parent?.id;

/** Groups products by their category in the store. Products without a category come last. */
function compareShelves(one: CartRow, other: CartRow) {
  const [first, second] = [one, other].map(row => 'line' in row && shelfOf(row.line));
  if (!first || !second) return Number(!first) - Number(!second);
  return compareTexts(first, second);
}

/**
 * Sorts the cart items into sections by how well they match the list, and adds what the store
 * doesn't have. Whether it has what was written since the cart was read isn't known yet.
 */
export function sectionsOf<Edge extends ListedEdge>(
  cart: ShoppingCartNode,
  slItems: readonly Edge[] = [],
): CartSection<Edge>[] {
  const lines = cart.shoppingcartitemSet.edges.toSorted((one, other) =>
    compareTexts(one.node.id, other.node.id),
  );
  const rows: Record<SectionTitle, CartRow<Edge>[]> = {
    'Not Available': [],
    'Uncertain (Review These)': [],
    Substituted: [],
    Matched: [],
    'New on Your List': [],
    Removed: [],
  };
  for (const line of lines) {
    const { id, inTheCart, manuallyRemoved } = line.node;
    if (inTheCart) {
      const substitutedProduct = getSubstitutedProduct(line) ?? undefined;
      const title = sectionOf(line, substitutedProduct);
      rows[title].push({ kind: 'line', id, line, substitutedProduct });
    } else if (manuallyRemoved && !cart.checkedOut) {
      rows.Removed.push({ kind: 'removed', id, line });
    }
  }
  if (!cart.checkedOut) {
    const unavailable = new Set(cart.missingItemIds);
    for (const ingredient of missingIngredients(cart, slItems)) {
      const { id, items } = ingredient;
      const isUnavailable = items.some(({ node }) => unavailable.has(node.id));
      if (isUnavailable) rows['Not Available'].push({ kind: 'missing', id, ingredient });
      else rows['New on Your List'].push({ kind: 'new', id, ingredient });
    }
  }
  rows.Matched.sort(compareShelves);
  return SECTION_TITLES.map(title => ({ title, data: rows[title] }));
}

/** The number of cart items that weren't removed. */
export const countInCart = ({
  shoppingcartitemSet,
}: {
  shoppingcartitemSet: { edges: readonly { node: { inTheCart: boolean } }[] };
}) => shoppingcartitemSet.edges.filter(({ node }) => node.inTheCart).length;
