import { changeOfList } from '../core/data/change';
import { answersBefore, knownRecords } from '../core/data/read';
import {
  HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY,
  type HouseholdCoreIngredientEdge,
  heldPurchaseGQL,
} from '../products/catalog/ingredientsCatalog';
import type { AddedPurchase } from './addedPurchases';

const EXACT = 1;

type HeldFood = HouseholdCoreIngredientEdge['node'];
type HeldPurchase = HeldFood['purchase'];
/** `purchase` is only there if this device has changed which one is used. */
type Match = HeldFood['nextMatches'][number] & { purchase?: HeldPurchase };

/** Returns all known matches of an ingredient, the best first. */
const matchesOf = ({ purchase, substitutionLevel, nextMatches }: HeldFood): Match[] => [
  { purchaseId: purchase.id, substitutionLevel, purchase },
  ...nextMatches,
];

/**
 * Returns the stored purchases that may replace these. They are read before the list changes,
 * because the list itself contains them.
 */
function replacementsOf(gone: ReadonlySet<string>) {
  const ids = answersBefore(HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY)
    .flatMap(({ edges }) => edges.map(({ node }) => matchesOf(node)))
    .filter(matches => matches.some(({ purchaseId }) => gone.has(purchaseId)))
    .flatMap(matches => matches.flatMap(({ purchaseId: id }) => (gone.has(id) ? [] : id)));
  const known = knownRecords(heldPurchaseGQL, [...new Set(ids)]);
  return new Map(known.map(purchase => [purchase.id, purchase]));
}

/** Uses the next best purchase for an ingredient, or returns nothing if there is none. */
function heldWithout(
  gone: ReadonlySet<string>,
  replacements: ReadonlyMap<string, HeldPurchase>,
  edge: HouseholdCoreIngredientEdge,
) {
  const { node } = edge;
  const matches = matchesOf(node);
  const lost = matches.filter(({ purchaseId }) => gone.has(purchaseId));
  if (lost.length === 0) return edge;
  const exact = lost.filter(({ substitutionLevel }) => substitutionLevel === EXACT).length;
  const exactMatchCount = node.exactMatchCount - exact;
  const substitutionMatchCount = node.substitutionMatchCount - (lost.length - exact);
  if (exactMatchCount + substitutionMatchCount < 1) return [];
  const [next, ...nextMatches] = matches.filter(match => !lost.includes(match));
  const purchase = next?.purchase ?? replacements.get(next?.purchaseId);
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
  const replacements = replacementsOf(gone);
  return changeOfList(HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY, held => {
    const edges = held.edges.flatMap(edge => heldWithout(gone, replacements, edge));
    const known = new Set(held.edges);
    const isSame = edges.length === held.edges.length && edges.every(edge => known.has(edge));
    return isSame ? held : { ...held, edges };
  });
}

/** The level of food that the household has chosen itself. */
const CHOSEN = 5;

/** Uses new food for its own ingredient, unless recipes have better, or the household's choice. */
function heldWith(purchase: AddedPurchase, held: HeldFood) {
  const { substitutionLevel, nextMatches, exactMatchCount } = held;
  const matches = [held.purchase.id, ...nextMatches.map(({ purchaseId }) => purchaseId)];
  const isSameProduct = held.purchase.product?.id === purchase.product.id && !purchase.boughtAgain;
  // The list may have been read again since.
  if (matches.includes(purchase.id) || isSameProduct) return held;
  const isReplaced = substitutionLevel > EXACT && substitutionLevel < CHOSEN;
  const next = isReplaced
    ? { purchaseId: held.purchase.id, substitutionLevel, purchase: held.purchase }
    : { purchaseId: purchase.id, substitutionLevel: EXACT, purchase };
  return {
    ...held,
    ...(isReplaced && { purchase, isSubstitute: false, substitutionLevel: EXACT }),
    exactMatchCount: exactMatchCount + 1,
    nextMatches: [next, ...nextMatches],
  } as HeldFood;
}

/** Recipes no longer lack what was just bought. */
export const changeOfBoughtFood = (bought: readonly AddedPurchase[]) =>
  changeOfList(HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY, list => {
    const held = new Map(list.edges.map(edge => [edge.node.ingredient.id, edge]));
    for (const purchase of bought) {
      const ingredient = purchase.product.coreIngredient;
      // The device may not know what kind of food it is.
      if (!ingredient) continue;
      const known = held.get(ingredient.id);
      const node = known
        ? heldWith(purchase, known.node)
        : ({
            __typename: 'HouseholdCoreIngredientWithPurchaseNode',
            id: purchase.id,
            // Without what is unknown, because other screens read the food's category here, too.
            ingredient,
            ...{ isSubstitute: false, substitutionLevel: EXACT, purchase, nextMatches: [] },
            ...{ exactMatchCount: 1, substitutionMatchCount: 0 },
          } as unknown as HeldFood);
      if (node !== known?.node) held.set(ingredient.id, { ...known, node });
    }
    const edges = [...held.values()];
    const isSame = edges.length === list.edges.length && edges.every((e, i) => e === list.edges[i]);
    return isSame ? list : { ...list, edges };
  });
