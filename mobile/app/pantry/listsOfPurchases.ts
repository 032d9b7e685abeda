import type { ApolloCache, Reference } from '@apollo/client';
import {
  changeOfCache,
  changeOfList,
  defineDependentLists,
  type FieldChange,
} from '../core/data/change';
import type { ResultOf } from '../core/data/graphql';
import { knownRecords, recordsNow } from '../core/data/read';
import {
  HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY,
  type HouseholdCoreIngredientEdge,
  heldPurchaseGQL,
} from '../products/catalog/ingredientsCatalog';
import { purchaseRecordGQL } from '../products/catalog/purchaseFields';
import { isConsumed, isInStock } from '../products/purchaseRecord';
import { returnedPurchases } from './addedPurchases';
import { foundPurchaseGQL, type PantryPurchaseEdge } from './catalog/purchasesCatalog';
import { categoriesListing } from './categoriesListing';
import { changeOfCategories, type Move } from './changeOfPantry';

type Purchase = ResultOf<typeof purchaseRecordGQL>;
type PurchaseChange = FieldChange<Purchase>;

const categoriesOf = (purchase: Partial<Purchase>) =>
  isInStock(purchase) ? categoriesListing(purchase) : [];

/** Food that is frozen, used up, brought back or filed elsewhere changes its categories. */
function moveOf({ id, fields, before, after }: PurchaseChange): Move[] {
  // From a receipt or from the history.
  if (isInStock(after) && !isInStock(before)) {
    return returnedPurchases([id]).map(({ listedIn: into, ...purchase }) => ({
      purchase: { ...purchase, ...fields },
      into,
    }));
  }
  const [from, to] = [categoriesOf(before), categoriesOf(after)];
  const into = to.filter(category => !from.includes(category));
  const outOf = from.filter(category => !to.includes(category));
  if (into.length + outOf.length === 0) return [];
  const purchase = { ...after, id } as PantryPurchaseEdge['node'];
  return [{ purchase, into: purchase.product ? into : [], outOf }];
}

type Edge = { node: Reference; cursor: string };

/** Some lists contain all purchases of a product, or everything that was ever bought. */
const WHATEVER_STATUS = /"(status|pastPurchases|product_Id)":/;
const IS_SEARCH = /"(searchTerm|activeProductCategoryFilters)":/;

type UsedUp = ResultOf<typeof foundPurchaseGQL>;

/** What is used up moves from the lists of what is in stock to the top of the history. */
function moveBetweenLists(
  cache: ApolloCache,
  back: ReadonlySet<string>,
  usedUp: readonly UsedUp[],
) {
  const gone = new Set(usedUp.map(({ id }) => id));
  cache.modify<{ householdPurchases: { edges: readonly Edge[]; totalCount: number } }>({
    fields: {
      householdPurchases(known, { storeFieldName, readField }) {
        if (!('edges' in known) || WHATEVER_STATUS.test(storeFieldName)) return known;
        const isHistory = storeFieldName.includes('"historyFilter":true');
        const idOf = ({ node }: Edge) => readField<string>('id', node) ?? '';
        const listed = new Set(known.edges.map(idOf));
        const left = known.edges.filter(edge => !(isHistory ? back : gone).has(idOf(edge)));
        const added = isHistory && !IS_SEARCH.test(storeFieldName) ? usedUp : [];
        const rows = added.flatMap(data => {
          if (listed.has(data.id)) return [];
          const fragmentName = 'foundPurchase';
          const node = cache.writeFragment({ fragment: foundPurchaseGQL, fragmentName, data });
          return node ? { node, cursor: data.id } : [];
        });
        const totalCount = known.totalCount - known.edges.length + left.length + rows.length;
        return { ...known, edges: [...rows, ...left], totalCount };
      },
    },
  });
}

/** Takes deleted purchases out of all categories. */
export function changeOfRemoved(ids: readonly string[]) {
  const moves = recordsNow(purchaseRecordGQL, ids).map((purchase, index) => ({
    purchase: { ...purchase, id: ids[index] } as PantryPurchaseEdge['node'],
    into: [],
    outOf: categoriesOf(purchase),
    isDeleted: true,
  }));
  return [...changeOfCategories(moves), changeOfHeldFood(ids)];
}

const EXACT = 1;

/** Uses the next best purchase for an ingredient, or returns nothing if there is none. */
function heldWithout(gone: ReadonlySet<string>, edge: HouseholdCoreIngredientEdge) {
  const { node } = edge;
  const best = { purchaseId: node.purchase.id, substitutionLevel: node.substitutionLevel };
  const matches = [best, ...node.nextMatches];
  const lost = matches.filter(({ purchaseId }) => gone.has(purchaseId));
  if (lost.length === 0) return edge;
  const exact = lost.filter(({ substitutionLevel }) => substitutionLevel === EXACT).length;
  const exactMatchCount = node.exactMatchCount - exact;
  const substitutionMatchCount = node.substitutionMatchCount - (lost.length - exact);
  if (exactMatchCount + substitutionMatchCount < 1) return [];
  const [next, ...nextMatches] = matches.filter(match => !lost.includes(match));
  const purchase =
    next?.purchaseId === best.purchaseId
      ? node.purchase
      : next && knownRecords(heldPurchaseGQL, [next.purchaseId])[0];
  // There is another one, but the device doesn't know it.
  if (!purchase?.product) return edge;
  const { substitutionLevel } = next;
  const isSubstitute = substitutionLevel > EXACT;
  const counts = { exactMatchCount, substitutionMatchCount };
  const match = { purchase, substitutionLevel, isSubstitute, nextMatches };
  return { ...edge, node: { ...node, ...counts, ...match } };
}

/** Recipes use other packages instead of these, or lack their food. */
export function changeOfHeldFood(goneIds: readonly string[]) {
  const gone = new Set(goneIds);
  return changeOfList(HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY, held => {
    const edges = held.edges.flatMap(edge => heldWithout(gone, edge));
    const known = new Set(held.edges);
    const isSame = edges.length === held.edges.length && edges.every(edge => known.has(edge));
    return isSame ? held : { ...held, edges };
  });
}

function changeOfStock(changes: readonly PurchaseChange[]) {
  const usedUp = changes.filter(({ after }) => isConsumed(after));
  const back = changes.filter(({ before, after }) => isConsumed(before) && isInStock(after));
  if (usedUp.length + back.length === 0) return [];
  const ids = usedUp.map(({ id }) => id);
  const records = knownRecords(foundPurchaseGQL, ids)
    .map((known, index) => ({ ...known, ...usedUp[index].fields }) as UsedUp)
    // The device may know no more than what has changed.
    .filter(({ product }) => product);
  const backIds = new Set(back.map(({ id }) => id));
  return [changeOfHeldFood(ids), changeOfCache(cache => moveBetweenLists(cache, backIds, records))];
}

defineDependentLists(purchaseRecordGQL, changes => [
  ...changeOfCategories(changes.flatMap(moveOf)),
  ...changeOfStock(changes),
]);
