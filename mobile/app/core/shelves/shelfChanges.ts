import {
  changeOrWait,
  defineChange,
  lastSeenTime,
  newId,
  type Post,
  type ShownChange,
  secondsSince,
} from '../data/change';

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

/** A shelf that isn't saved yet. */
export type NewShelf = ShelfValues & {
  id: string;
  /** If others have added a shelf of this name after this time, both are the same. */
  seenAt: number;
};

/** A change of a household's shelves, as it is stored until it has been sent. */
export type ShelfChange =
  | { type: 'edit'; id: string; changed: Partial<ShelfValues> }
  /** Versions before 2027 stored no time. */
  | { type: 'removal'; id: string; seenAt?: number }
  | { type: 'order'; ids: readonly string[]; idsBefore: readonly string[] };

type Named = { node: { id: string; name: string; isActive?: boolean } };
type Outcome = Promise<{ success: boolean; message?: string | null }>;

type Shelves = {
  /** Unsent changes are stored under this name, so it stays the same in later versions. */
  name: string;
  typename: 'PantryCategoryNode' | 'RecipeCollectionNode';
  /** The word for one shelf in messages to the user, such as "category". */
  called: string;
  known: () => readonly Named[];
  /** Adds new shelves to the lists of these shelves. */
  showNew: (shelves: readonly NewShelf[]) => readonly ShownChange[];
  /** Shows all other changes in the same lists. */
  show: (changes: readonly ShelfChange[]) => readonly ShownChange[];
  add: (
    post: Post,
    values: ShelfValues & { seenSecondsAgo: number },
  ) => Promise<{ success: boolean; message: string | null; savedId?: string | null }>;
  edit: (post: Post, id: string, changed: Partial<ShelfValues>) => Outcome;
  remove: (post: Post, id: string, seenSecondsAgo?: number) => Outcome;
  order: (post: Post, ids: string[], idsBefore: string[]) => Outcome;
};

const idsOf = (shelves: readonly ShelfEdge[]) => shelves.map(({ node }) => node.id);

function defineChangesOf({ name, typename, called, show, ...shelves }: Shelves) {
  const addition = defineChange<NewShelf>({
    name: `new ${called}`,
    recordIds: ({ id }) => [`${typename}:${id}`],
    addedTo: () => name,
    typed: shelf => [shelf.name],
    show: shelves.showNew,
    // Earlier versions have stored no time. Then any shelf of this name that others
    // have added is the same.
    async send({ id, seenAt = 0, ...values }, post) {
      const shelf = { ...values, seenSecondsAgo: secondsSince(seenAt) };
      const { savedId, ...answer } = await shelves.add(post, shelf);
      return { ...answer, savedIds: savedId ? { [id]: savedId } : undefined };
    },
  });
  const otherChange = defineChange<ShelfChange>({
    name,
    recordIds: change =>
      (change.type === 'order' ? change.ids : [change.id]).map(id => `${typename}:${id}`),
    // A position only means something after the earlier changes of the others.
    addedTo: () => name,
    fields: change =>
      change.type === 'edit' && change.changed.name ? { name: change.changed.name } : {},
    show,
    typed: change => (change.type === 'edit' ? [change.changed.name] : []),
    overtaken: (change, fields) =>
      change.type === 'edit' && fields.includes('name')
        ? `The ${called} has been renamed since, so "${change.changed.name}" was not saved`
        : undefined,
    send(change, post) {
      if (change.type === 'edit') return shelves.edit(post, change.id, change.changed);
      if (change.type === 'removal') {
        return shelves.remove(post, change.id, change.seenAt && secondsSince(change.seenAt));
      }
      return shelves.order(post, [...change.ids], [...change.idsBefore]);
    },
  });
  return { addition, otherChange };
}

/**
 * Returns the functions that change one kind of shelf. Each resolves to whether the change was
 * saved, or waits for a connection; if not, the user has been told.
 */
export function shelfChanges(shelves: Shelves) {
  const { called, known } = shelves;
  const { addition, otherChange } = defineChangesOf(shelves);
  const save = async (change: ShelfChange) => !!(await changeOrWait(otherChange, change));

  return {
    /** All changes but new shelves. */
    kind: otherChange,

    /**
     * Returns a message if another shelf has this name. Without a connection, the back end
     * could only refuse it much later. A new shelf may have the name of a hidden one, which
     * is then shown again.
     */
    checkName(name: string, id?: string) {
      const other = known().find(
        ({ node }) =>
          node.id !== id &&
          (id || node.isActive !== false) &&
          node.name.toLowerCase() === name.toLowerCase(),
      );
      return other && `There is already a ${called} "${other.node.name}"`;
    },

    /** Until the new shelf is saved, it has this `id`. It can be used and changed at once. */
    async add({ name: typed, ...values }: ShelfValues, id = newId()) {
      const name = typed.trim();
      const shelf = { ...values, name, id, seenAt: lastSeenTime() };
      return !!(await changeOrWait(addition, shelf));
    },

    /** `shelf` is what the form showed at first. Only what the user has changed is sent. */
    async edit(shelf: Shelf, values: ShelfValues) {
      const entered = { ...values, name: values.name.trim() };
      const fields = Object.keys(entered) as (keyof ShelfValues)[];
      const changed: Partial<ShelfValues> = Object.fromEntries(
        fields
          .filter(field => entered[field] !== shelf[field])
          .map(field => [field, entered[field]]),
      );
      if (Object.keys(changed).length === 0) return true;
      return save({ type: 'edit', id: shelf.id, changed });
    },

    remove: (id: string) => save({ type: 'removal', id, seenAt: lastSeenTime() }),

    /** Shelves that a housemate has moved since the order `before` stay there. */
    saveOrder: (ordered: readonly ShelfEdge[], before: readonly ShelfEdge[]) =>
      save({ type: 'order', ids: idsOf(ordered), idsBefore: idsOf(before) }),
  };
}
