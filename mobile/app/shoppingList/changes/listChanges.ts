import { addSlice } from '../../core/store/state';

// What the user does to the list is stored on the device first and shown at once. It is then sent
// until the back end has answered, because the connection comes and goes in a shop.

/** Absent fields stay as they are. */
export type ItemEdit = {
  title?: string;
  quantity?: number;
  /** Null removes the unit. */
  unit?: string | null;
  category?: string | null;
};

/**
 * Each kind of change names the items that it is about. A new item has an id made by the device
 * until it is saved.
 */
type Wish = { itemIds: readonly string[] } & (
  | { kind: 'tick'; isTicked: boolean }
  /** Something to buy; without an ingredient it is a text that the user has typed. */
  | { kind: 'add'; name: string; ingredientId?: string }
  | { kind: 'edit'; edit: ItemEdit }
  | { kind: 'remove' }
  /** Puts what a recipe needs on the list, or leaves it out. */
  | { kind: 'put'; isWanted: boolean }
  | { kind: 'removeRecipe'; recipeId: string }
);
export type Kind = Wish['kind'];
export type WishOf<Name extends Kind> = Extract<Wish, { kind: Name }>;

export type ListChange<Name extends Kind = Kind> = WishOf<Name> & { key: string; madeAt: number };

const MADE_LIST_CHANGE = 'MADE_LIST_CHANGE';
const SETTLED_LIST_CHANGES = 'SETTLED_LIST_CHANGES';

export const madeListChange = (change: ListChange) =>
  ({ type: MADE_LIST_CHANGE, payload: change }) as const;

type Settled = {
  keys: readonly string[];
  /** The ids that the back end gave to items added on this device, by the device's own ids. */
  savedIds?: Readonly<Record<string, string>>;
};

/**
 * Removes changes from the queue: the back end has saved or refused them, or the user has undone
 * them.
 */
export const settledListChanges = (payload: Settled) =>
  ({ type: SETTLED_LIST_CHANGES, payload }) as const;

type State = {
  unsent: readonly ListChange[];
  /** A sheet that was opened before its item was saved still uses the device's own id. */
  savedIds: Readonly<Record<string, string>>;
};

const withSavedIds = (change: ListChange, savedIds: State['savedIds']) => ({
  ...change,
  itemIds: change.itemIds.map(id => savedIds[id] ?? id),
});

function listChanges(
  state: State = { unsent: [], savedIds: {} },
  action: ReturnType<typeof madeListChange | typeof settledListChanges>,
): State {
  switch (action.type) {
    case MADE_LIST_CHANGE:
      return { ...state, unsent: [...state.unsent, withSavedIds(action.payload, state.savedIds)] };
    case SETTLED_LIST_CHANGES: {
      const { keys } = action.payload;
      const savedIds = { ...state.savedIds, ...action.payload.savedIds };
      return {
        savedIds,
        unsent: state.unsent
          .filter(({ key }) => !keys.includes(key))
          .map(change => withSavedIds(change, savedIds)),
      };
    }
    default:
      return state;
  }
}

export const getListChanges = addSlice('listChanges', listChanges, ['unsent']);
