import type { ShownChange } from '../../core/graphql/shownChange';
import type { ShoppingListItemNode } from '../catalog/shoppingListCatalog';

/** What list items become in the pantry. It has an id made by the device until it is saved. */
export type BoughtPurchase = {
  id: string;
  itemIds: readonly string[];
  /** It also has such an id if the back end has yet to find the product for what was typed. */
  product: { id: string };
};

type Pantry<Purchase extends BoughtPurchase> = {
  purchasesOf: (items: readonly ShoppingListItemNode[]) => readonly Purchase[];
  show: (purchases: readonly Purchase[]) => readonly ShownChange[];
};

let current: Pantry<BoughtPurchase> = { purchasesOf: () => [], show: () => [] };

/** How the pantry shows what was on the list. It stands above the list, so it can't be imported. */
export const pantry: Pantry<BoughtPurchase> = {
  purchasesOf: items => current.purchasesOf(items),
  show: purchases => current.show(purchases),
};

export function setPantry<Purchase extends BoughtPurchase>(shown: Pantry<Purchase>) {
  current = shown as unknown as Pantry<BoughtPurchase>;
}
