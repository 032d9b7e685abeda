import { useState } from 'react';
import { toggled } from '../core/utils/toggled';
import { triggerHapticFeedback } from '../platform/screen/haptics';
import type { IngredientSection, SortedIngredients } from './sortIngredients';

type Ids = ReadonlySet<string>;
type Selection = { lineIds: Ids; productIds: Ids };

const idsOf = ({ lines, products }: IngredientSection) => ({
  lineIds: lines.map(({ node }) => node.id),
  productIds: products.map(({ id }) => id),
});

/** Maps each ingredient to its section. Empty sections are missing, so their order says nothing. */
const placesOf = (sections: readonly IngredientSection[]) =>
  Object.fromEntries(
    sections.flatMap(section => idsOf(section).lineIds.map(id => [id, section.type])),
  );

/** Holds the selected ingredients. At first, only those in the cart are selected. */
export function useIngredientSelection(
  sections: readonly IngredientSection[],
  { cartRecipeIngredientIds: inCart }: SortedIngredients,
  initialLineIds?: readonly string[],
) {
  const start = (): Ids => (initialLineIds ? new Set(initialLineIds) : inCart);
  const places = placesOf(sections);
  const contents = JSON.stringify([sections.map(idsOf), [...inCart]]);
  const [shown, setShown] = useState({ contents, places });
  const [{ lineIds, productIds }, setSelection] = useState<Selection>(() => ({
    lineIds: start(),
    productIds: new Set(),
  }));
  // The pantry and the carts load after the ingredients. Ingredients that then move to another
  // section are deselected; all others keep the user's choice, unless a housemate has taken them out.
  if (shown.contents !== contents) {
    setShown({ contents, places });
    const kept = [...lineIds].filter(id => shown.places[id] === places[id]);
    const products = sections.flatMap(section => idsOf(section).productIds);
    setSelection({
      lineIds: new Set([...start(), ...kept]),
      productIds: new Set(products.filter(id => productIds.has(id))),
    });
  }

  const choose = (selection: Selection) => {
    triggerHapticFeedback();
    setSelection(selection);
  };

  const areAllSelected = (section: IngredientSection) => {
    const members = idsOf(section);
    return (
      members.lineIds.every(id => lineIds.has(id)) &&
      members.productIds.every(id => productIds.has(id))
    );
  };

  const select = (section: IngredientSection) => {
    const members = idsOf(section);
    choose({
      lineIds: new Set([...lineIds, ...members.lineIds]),
      productIds: new Set([...productIds, ...members.productIds]),
    });
  };

  const deselect = (section: IngredientSection) => {
    const members = idsOf(section);
    choose({
      lineIds: new Set([...lineIds].filter(id => !members.lineIds.includes(id))),
      productIds: new Set([...productIds].filter(id => !members.productIds.includes(id))),
    });
  };

  const hasOwnChoice = lineIds.size > 0 && lineIds.size !== inCart.size;
  const toggleEverything = () => {
    if (hasOwnChoice) return choose({ lineIds: inCart, productIds: new Set() });
    const members = sections.map(idsOf);
    choose({
      lineIds: new Set([...inCart, ...members.flatMap(section => section.lineIds)]),
      productIds: new Set(members.flatMap(section => section.productIds)),
    });
  };

  return {
    selectedRecipeIngredientIds: lineIds,
    selectedProductIds: productIds,
    toggleLine: (id: string) => choose({ lineIds: toggled(lineIds, id), productIds }),
    toggleProduct: (id: string) => choose({ lineIds, productIds: toggled(productIds, id) }),
    areAllSelected,
    select,
    deselect,
    /**
     * Whether the button for all sections deselects everything; otherwise it selects everything.
     */
    hasOwnChoice,
    toggleEverything,
  };
}
