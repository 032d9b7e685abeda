import { client } from '../graphql/client';
import { showUnsaved } from '../graphql/showUnsaved';
import { saveInOrder } from '../session/savesInOrder';
import { expectSuccess, showFailure } from '../toast/failures';

/** What a household sorts its things into, such as pantry categories. */
export type Shelf = {
  id: string;
  name: string;
  isActive: boolean;
  /** Every household has it: its name stays, and it can't be deleted. */
  isDefault: boolean;
  /** Among the shown ones, from 0; null for a hidden one. */
  position?: number | null;
};

export type ShelfEdge = { node: Shelf };

/** What a form sets. */
export type ShelfValues = { name: string; position: number | null; isActive: boolean };

type Outcome = Parameters<typeof expectSuccess>[0];

type Requests<Added extends Outcome> = {
  typename: 'PantryCategoryNode' | 'RecipeCollectionNode';
  readAgain: () => Promise<unknown>;
  add: (values: ShelfValues) => Promise<Added>;
  edit: (id: string, values: ShelfValues) => Promise<Outcome>;
  remove: (id: string) => Promise<Outcome>;
  order: (ids: string[]) => Promise<Outcome>;
};

/**
 * The ways to change one kind of shelf. Each returns whether the change was saved; otherwise the user
 * has been told. The next change waits until the shelves have been read again.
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

  const edit = async (id: string, values: ShelfValues) => {
    const outcome = await requests.edit(id, values);
    if (outcome?.success) {
      client.cache.modify({ id: `${typename}:${id}`, fields: { name: () => values.name } });
    }
    return outcome;
  };

  return {
    add: (values: ShelfValues, onAdded?: (answer: Added) => void) =>
      change(() => requests.add(values), onAdded),

    async edit(id: string, values: ShelfValues, onSaved?: () => void) {
      const takeOff = showUnsaved([`${typename}:${id}`], { name: values.name });
      try {
        return await change(() => edit(id, values), onSaved);
      } finally {
        takeOff();
      }
    },

    remove: (id: string) => change(() => requests.remove(id)),

    /** The last order that somebody in the household drops is the one that stays. */
    saveOrder: (shelves: readonly ShelfEdge[]) =>
      change(() => requests.order(shelves.map(({ node }) => node.id))),
  };
}
