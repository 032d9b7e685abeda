import type { NewListProduct } from '../catalog/listFields';
import type { ShoppingListItemNode } from '../catalog/shoppingListCatalog';
import type { BoughtPurchase } from './boughtPurchases';

/** The name under which changes of the list wait to be sent. */
export const LIST_CHANGES = 'list';

/** Absent fields stay as they are. */
export type ItemEdit = {
  title?: string;
  quantity?: number;
  /**
   * For plus and minus: what the user saw. If others have changed it since, the difference counts.
   */
  shownQuantity?: number;
  /** Null removes the unit. */
  unit?: string | null;
  category?: string | null;
};

/**
 * How much of an item the user saw on the list when they ticked it. Versions before 2027 didn't
 * store it.
 */
export type SeenAmount = { itemId: string; quantity: number | null; unit?: string };

export type Trip = {
  storeId?: string;
  /** What others have unticked after this time stays on the list. */
  seenAt: number;
};

/**
 * Each change names the items that it is about. A new item has an id made by the device until it is
 * saved.
 */
export type ListChange = {
  itemIds: readonly string[];
} & (
  | { kind: 'tick'; isTicked: boolean; seen?: readonly SeenAmount[] }
  /** Something to buy; without an ingredient it is a text that the user has typed. */
  | {
      kind: 'add';
      name: string;
      ingredientId?: string;
      cameFrom?: string;
      /** What the list shows of it until the back end answers. */
      shown?: Partial<ShoppingListItemNode>;
    }
  /** Has one item for each product. */
  | {
      kind: 'addProducts';
      products: readonly NewListProduct[];
      shown?: readonly Partial<ShoppingListItemNode>[];
    }
  /** What others have ticked after `seenAt` isn't more than they saw. Earlier versions didn't store it. */
  | { kind: 'edit'; edit: ItemEdit; seenAt?: number }
  /**
   * `tickedAt` is given if the items are deleted because they were ticked then. What others have
   * unticked since stays on the list.
   */
  | { kind: 'remove'; tickedAt?: number }
  /** Puts what a recipe needs on the list, or leaves it out. */
  | { kind: 'put'; isWanted: boolean }
  /** What others have changed after `seenAt` stays. Versions before 2027 didn't store it. */
  | { kind: 'removeRecipe'; recipeId: string; seenAt?: number }
  /** Moves what was bought into the pantry. */
  | (Trip & {
      kind: 'buy';
      purchases: readonly BoughtPurchase[];
      skipTrip: boolean;
      /** The receipt that the back end will write. Versions before 2027 didn't store it. */
      receipt?: { id: string; movedAt: string };
    })
  /** Only takes what was bought off the list. */
  | (Trip & { kind: 'endTrip' })
);
export type Kind = ListChange['kind'];
export type ListChangeOf<Name extends Kind> = Extract<ListChange, { kind: Name }>;
