import { changeOfCache, changeOfList, isSaved, type ShownChange } from '../core/data/change';
import { graphql } from '../core/data/graphql';
import { PURCHASE_HISTORY_QUERY } from '../products/catalog/productPurchasesCatalog';
import { PURCHASE_FRAGMENT } from '../products/catalog/purchaseFields';
import { isInStock, type PurchaseRecord } from '../products/purchaseRecord';
import type { AddedPurchase } from './addedPurchases';
import { cacheIdOf } from './catalog/cachedPurchases';
import { HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY } from './catalog/pantryCategoriesCatalog';
import { PANTRY_OVERVIEW, type PantryPurchaseEdge } from './catalog/purchasesCatalog';
import { PANTRY_CATEGORY_SORT } from './categoryTables';
import { changeOfBoughtFood } from './changeOfHeldFood';

const productNameGQL = graphql(`
  fragment nameOfNewProduct on ProductNode {
    id
    productName
  }
`);

type Listed = PantryPurchaseEdge['node'] & Pick<AddedPurchase, 'boughtAgain'>;

/** Puts a purchase into some of the pantry's categories, and takes it out of others. */
export type Move = {
  purchase: Listed;
  into: readonly string[];
  outOf?: readonly string[];
  /** No category lists it any more. */
  isDeleted?: boolean;
};

type Edges = readonly { node: PurchaseRecord }[];
type Ids = ReadonlySet<string>;

/**
 * The list may have been read again before the answer to an addition has arrived, or a housemate
 * has added the same product. `removedIds` are purchases that the user has taken out.
 */
const isIn = (edges: Edges, { id, product, boughtAgain }: Listed, removedIds: Ids) =>
  edges.some(
    ({ node }) =>
      node.id === id ||
      (!isSaved(id) &&
        !boughtAgain &&
        node.product?.id === product?.id &&
        isInStock(node) &&
        !removedIds.has(node.id ?? '')),
  );

const nameOf = ({ product }: PurchaseRecord) => product?.productName ?? '';

/** Returns where a new purchase belongs: at the top, unless the list is sorted by name or age. */
function placeFor(purchase: PurchaseRecord, edges: Edges, sortType?: string | null) {
  if (sortType === PANTRY_CATEGORY_SORT.OLDEST.value) return edges.length;
  if (sortType !== PANTRY_CATEGORY_SORT.ALPHABETICAL.value) return 0;
  const later = edges.findIndex(({ node }) => nameOf(node).localeCompare(nameOf(purchase)) > 0);
  return later < 0 ? edges.length : later;
}

type Category = { categoryId?: string; sortType?: string | null };

type Listing<Edge> = { edges: readonly Edge[]; totalCount: number };

/** Returns a category's purchases after the moves, and their number. */
function afterMoves<Edge extends PantryPurchaseEdge>(
  { edges: known, totalCount }: Listing<Edge>,
  moves: readonly Move[],
  removedIds: Ids,
  { categoryId = '', sortType }: Category,
) {
  const leaves = ({ outOf }: Move) => outOf?.includes(categoryId);
  const taken = new Set(
    moves.flatMap(move => (leaves(move) || move.isDeleted ? move.purchase.id : [])),
  );
  const left = known.filter(({ node }) => !taken.has(node.id));
  const edges = [...left];
  for (const { purchase, into } of moves) {
    if (!into.includes(categoryId) || isIn(edges, purchase, removedIds)) continue;
    // Until the list is read again, some fields of the purchase may be unknown.
    edges.splice(placeFor(purchase, edges, sortType), 0, { node: purchase } as Edge);
  }
  // What isn't among these purchases is among the further ones.
  const listed = new Set(known.map(({ node }) => node.id));
  const isWhole = known.length === totalCount;
  const further = isWhole
    ? []
    : moves.filter(move => leaves(move) && !listed.has(move.purchase.id));
  return { edges, totalCount: totalCount - known.length + edges.length - further.length };
}

/** Moves purchases between the pantry's categories. */
export function changeOfCategories(
  moves: readonly Move[],
  removedIds: Ids = new Set(),
): ShownChange[] {
  if (moves.length === 0) return [];
  return [
    changeOfList(PANTRY_OVERVIEW.query, overview => ({
      ...overview,
      edges: overview.edges.map(({ node: category, ...edge }) => {
        const { purchases, totalCount: count, id: categoryId } = category;
        const listing = { edges: purchases.edges, totalCount: count };
        const { edges, totalCount } = afterMoves(listing, moves, removedIds, { categoryId });
        const node = { ...category, totalCount, purchases: { ...purchases, edges } };
        return { ...edge, node };
      }),
    })),
    changeOfList(HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY, (list, category) => ({
      ...list,
      ...afterMoves(list, moves, removedIds, category),
    })),
  ];
}

/** Lists purchases that were not in the pantry before. */
const changeOfListed = (added: readonly AddedPurchase[], removedIds?: Ids) =>
  changeOfCategories(
    added.map(({ listedIn: into, ...purchase }) => ({ purchase, into })),
    removedIds,
  );

/** Also shows the purchases on the screens of their products. */
export const changeOfPantry = (added: readonly AddedPurchase[], removedIds: Ids): ShownChange[] => [
  ...changeOfListed(added, removedIds),
  changeOfBoughtFood(added),
  changeOfCache(cache => {
    for (const purchase of added) {
      const id = cacheIdOf(purchase.id);
      cache.writeFragment({ id, fragment: PURCHASE_FRAGMENT, data: purchase });
      const { product } = purchase;
      // The shopping list shows this name if the product is put on it at once.
      if (!isSaved(product.id)) {
        const productId = `ProductNode:${product.id}`;
        cache.writeFragment({ id: productId, fragment: productNameGQL, data: product });
      }
      const variables = { product_Id: purchase.product.id };
      cache.updateQuery({ query: PURCHASE_HISTORY_QUERY, variables }, known => {
        const history = known?.householdPurchases;
        if (!history || isIn(history.edges, purchase, removedIds)) return known;
        const unknown = { storeName: null, store: null, price: null, invoice: null };
        const edge = { node: { ...purchase, ...unknown }, cursor: purchase.id };
        return { householdPurchases: { ...history, edges: [edge, ...history.edges] } };
      });
    }
  }),
];
