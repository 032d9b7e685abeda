/*
 * Keeps cached lists in step when the fields of a purchase change. The call at the bottom
 * registers this for purchase records, so importing the module is enough to switch it on. Each
 * change is compared before and after: a difference in categories becomes a move, and using food
 * up or bringing it back also updates the food held by ingredient and the lists of purchases.
 * Deletions don't come this way; their callers use changeOfRemoved directly.
 */
import type { ApolloCache, Reference } from '@apollo/client';
import { changeOfCache, defineDependentLists, type FieldChange } from '../core/data/change';
import type { ResultOf } from '../core/data/graphql';
import { knownRecords, recordsNow } from '../core/data/read';
import { purchaseRecordGQL } from '../products/catalog/purchaseFields';
import { isConsumed, isInStock } from '../products/purchaseRecord';
import { returnedPurchases } from './addedPurchases';
import { foundPurchaseGQL, type PantryPurchaseEdge } from './catalog/purchasesCatalog';
import { categoriesListing } from './categoriesListing';
import { changeOfBoughtFood, changeOfHeldFood } from './changeOfHeldFood';
import { changeOfCategories, type Move } from './changeOfPantry';

type Purchase = ResultOf<typeof purchaseRecordGQL>;
type PurchaseChange = FieldChange<Purchase>;

/**
 * What isn't in stock is in no category, so using something up takes it out of all that it was in.
 */
const categoriesOf = (purchase: Partial<Purchase>) =>
  isInStock(purchase) ? categoriesListing(purchase) : [];

/** Food that is frozen, used up, brought back or filed elsewhere changes its categories. */
function moveOf({ id, fields, before, after }: PurchaseChange): Move[] {
  // From a receipt or from the history.
  if (isInStock(after) && !isInStock(before)) {
    // Nothing is taken out, because food that wasn't in stock was in no category. The changed
    // fields come last and win over what was known.
    return returnedPurchases([id]).map(({ listedIn: into, ...purchase }) => ({
      purchase: { ...purchase, ...fields },
      into,
    }));
  }
  // For butter in Dairy that is frozen, the new list keeps Dairy and adds Frozen, so into holds
  // Frozen and outOf stays empty.
  const [from, to] = [categoriesOf(before), categoriesOf(after)];
  const into = to.filter(category => !from.includes(category));
  const outOf = from.filter(category => !to.includes(category));
  if (into.length + outOf.length === 0) return [];
  const purchase = { ...after, id } as PantryPurchaseEdge['node'];
  // A purchase whose product isn't known joins no category but still leaves the old ones.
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
  // Apollo may store this field several times under different arguments, and the function below
  // runs for each of them.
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
          // A purchase that the list already contains gets no second row and isn't counted twice.
          if (listed.has(data.id)) return [];
          const fragmentName = 'foundPurchase';
          const node = cache.writeFragment({ fragment: foundPurchaseGQL, fragmentName, data });
          return node ? { node, cursor: data.id } : [];
        });
        // The total may exceed the loaded rows. With 40 in total and 30 loaded, one that leaves
        // gives 40 - 30 + 29 + 0 = 39.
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
  // Unlike what is used up, a deleted purchase isn't added to the history here.
  return [...changeOfCategories(moves), changeOfHeldFood(ids)];
}

function changeOfStock(changes: readonly PurchaseChange[]) {
  const usedUp = changes.filter(({ after }) => isConsumed(after));
  const back = changes.filter(({ before, after }) => isConsumed(before) && isInStock(after));
  // Freezing or filing food that stays in stock ends here, as it only concerns categories.
  if (usedUp.length + back.length === 0) return [];
  const ids = usedUp.map(({ id }) => id);
  // The changed fields are laid over the known record, so the row in the history shows the
  // purchase as it is after the change.
  const records = knownRecords(foundPurchaseGQL, ids)
    .map((known, index) => ({ ...known, ...usedUp[index].fields }) as UsedUp)
    // The device may know no more than what has changed.
    .filter(({ product }) => product);
  const backIds = new Set(back.map(({ id }) => id));
  return [
    changeOfHeldFood(ids),
    changeOfBoughtFood(returnedPurchases([...backIds])),
    changeOfCache(cache => moveBetweenLists(cache, backIds, records)),
  ];
}

defineDependentLists(purchaseRecordGQL, changes => [
  ...changeOfCategories(changes.flatMap(moveOf)),
  ...changeOfStock(changes),
]);
