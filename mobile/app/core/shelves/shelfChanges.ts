import { changeOfRecords } from '../graphql/shownChange';
import { saveInOrder } from '../session/savesInOrder';
import { expectSuccess, showFailure } from '../toast/failures';

/** Something that a household sorts its things into, such as a pantry category. */
export type Shelf = {
  id: string;
  name: string;
  isActive: boolean;
  /** Every household has this shelf. It can't be renamed or deleted. */
  isDefault: boolean;
  /** The place among the visible shelves, from 0; null for a hidden one. */
  position?: number | null;
};

export type ShelfEdge = { node: Shelf };

/** The values that the user enters in the form. */
export type ShelfValues = { name: string; position: number | null; isActive: boolean };

type Outcome = Parameters<typeof expectSuccess>[0];

type Requests<Added extends Outcome> = {
  typename: 'PantryCategoryNode' | 'RecipeCollectionNode';
  readAgain: () => Promise<unknown>;
  add: (values: ShelfValues) => Promise<Added>;
  edit: (id: string, changed: Partial<ShelfValues>) => Promise<Outcome>;
  remove: (id: string) => Promise<Outcome>;
  order: (ids: string[], idsBefore: string[]) => Promise<Outcome>;
};

const idsOf = (shelves: readonly ShelfEdge[]) => shelves.map(({ node }) => node.id);

/**
 * Returns the functions that change one kind of shelf. Each resolves to whether the change was
 * saved; if not, the user has been told. The next change waits until the shelves have been read
 * again.
 */
export function shelfChanges<Added extends Outcome>(requests: Requests<Added>) {
  const { typename, readAgain } = requests;

  const change = <Answer extends Outcome>(
    send: () => Promise<Answer>,
    onSaved?: (answer: Answer) => void,
  ) =>
    saveInOrder([typename], async () => {
      try {
        const answer = await send();
        expectSuccess(answer);
        onSaved?.(answer);
      } catch (error) {
        showFailure(error);
        return false;
      }
      await readAgain();
      return true;
    });

  return {
    add: (values: ShelfValues, onAdded?: (answer: Added) => void) =>
      change(() => requests.add(values), onAdded),

    /** `shelf` is what the form showed at first. Only what the user has changed is sent. */
    async edit(shelf: Shelf, values: ShelfValues, onSaved?: () => void) {
      const fields = Object.keys(values) as (keyof ShelfValues)[];
      const changed = Object.fromEntries(
        fields.filter(field => values[field] !== shelf[field]).map(field => [field, values[field]]),
      );
      const renaming = changeOfRecords([`${typename}:${shelf.id}`], { name: values.name });
      const hideName = renaming.show();
      const onAnswer = () => {
        renaming.store();
        onSaved?.();
      };
      try {
        return await change(() => requests.edit(shelf.id, changed), onAnswer);
      } finally {
        hideName();
      }
    },

    remove: (id: string) => change(() => requests.remove(id)),

    /** Shelves that a housemate has moved since the order `before` stay there. */
    saveOrder: (shelves: readonly ShelfEdge[], before: readonly ShelfEdge[]) =>
      change(() => requests.order(idsOf(shelves), idsOf(before))),
  };
}
