import type { ApolloCache, OperationVariables, TypedDocumentNode } from '@apollo/client';
import { print } from '@apollo/client/utilities';
import { type ChangedRecords, withoutRecords, withRecords } from '../cache/recordsInAnswers';
import {
  type AnswerArguments,
  type AnswerChange,
  argumentsIn,
  nameOf,
  unsavedChanges,
} from '../cache/wholeAnswers';
import { confirmList } from '../upToDate/cachedAnswers';
import { cache, client } from './client';

/** A change that screens show before the back end has saved it. */
export type ShownChange = {
  /** The new values, if only fields of records change. */
  records?: ChangedRecords;
  /** Shows the change on all screens. Returns the function that takes it back. */
  show: () => () => void;
  /** Writes the change into the cache, where it stays until the data are read again. */
  store: () => void;
};

let changesShown = 0;

/**
 * While several changes are applied together, this collects what to do with the cache's layers
 * afterwards.
 */
let layersToChange: (() => void)[] | undefined;

/** Applies several changes, and lets the screens render only once. */
export const changeTogether = (change: () => void) =>
  cache.changeTogether(() => {
    const later: (() => void)[] = [];
    layersToChange = later;
    cache.batch({ update: change });
    layersToChange = undefined;
    // At its end, Apollo's batch restores the layers from its start, so these steps must come after
    // it.
    for (const changeLayer of later) changeLayer();
  });

function changeLayer(change: () => void) {
  if (layersToChange) layersToChange.push(change);
  else change();
}

function addChange(change: AnswerChange) {
  unsavedChanges([...unsavedChanges(), change]);
  return () => {
    unsavedChanges(unsavedChanges().filter(shown => shown !== change));
  };
}

/** Changes what the cache keeps as separate records, for example the rows of a list with pages. */
export function changeOfCache(change: (cache: ApolloCache) => void): ShownChange {
  return {
    show() {
      changesShown += 1;
      const layer = `unsaved change ${changesShown}`;
      const update = (inLayer: ApolloCache) => cache.changeEntries(() => change(inLayer));
      changeLayer(() => client.cache.batch({ optimistic: layer, update }));
      return () => changeLayer(() => client.cache.removeOptimistic(layer));
    },
    store: () => change(client.cache),
  };
}

/** The new values of fields that wait to be saved, the latest last. */
const unsavedFields = new Set<ChangedRecords>();

/** Returns the new values of a record's fields that wait to be saved. */
export const unsavedFieldsOf = (cacheId: string): object =>
  Object.assign({}, ...Array.from(unsavedFields, changes => changes.get(cacheId)));

/** Changes some fields of records, such as `PlanItemNode:7`, in all lists that contain them. */
export const changeOfRecords = (cacheIds: readonly string[], change: object) =>
  changeOfRecordFields(new Map(cacheIds.map(id => [id, change])));

/** Like `changeOfRecords`, with other new values for each record. */
export function changeOfRecordFields(changes: ChangedRecords): ShownChange {
  const changed: AnswerChange = answer => withRecords(answer, changes);
  const inCache = changeOfCache(of => {
    for (const [id, change] of changes) {
      const values = Object.entries(change).map(([name, value]) => [name, () => value]);
      of.modify({ id, fields: Object.fromEntries(values) });
    }
  });
  return {
    records: changes,
    show() {
      const removals = [inCache.show(), addChange(changed)];
      unsavedFields.add(changes);
      return () => {
        unsavedFields.delete(changes);
        for (const remove of removals) remove();
      };
    },
    store() {
      inCache.store();
      cache.updateRecords(changes);
    },
  };
}

/** Removes records from all lists that are kept whole. */
export function changeOfDeletion(cacheIds: readonly string[]): ShownChange {
  const ids = new Set(cacheIds);
  const without = (answer: unknown) => withoutRecords(answer, ids);
  return { show: () => addChange(without), store: () => cache.changeWholeAnswers(without) };
}

/**
 * Changes one list, for example by adding a row. `change` receives the answer to this query and the
 * arguments that were given, and returns the answer to show. It runs again each time the list has
 * been read again.
 */
export function changeOfList<Data, Variables extends OperationVariables>(
  query: TypedDocumentNode<Data, Variables>,
  change: (
    answer: NonNullable<Data[keyof Data]>,
    args: Partial<Variables>,
  ) => NonNullable<Data[keyof Data]>,
): ShownChange {
  const selection = nameOf(query);
  const argument = `"selection":"${selection}"`;
  const changed = (answer: unknown, args: AnswerArguments) =>
    answer && change(answer as never, args as Partial<Variables>);
  return {
    show: () =>
      addChange((answer, args) => (args.selection === selection ? changed(answer, args) : answer)),
    store() {
      client.cache.modify({
        fields: (answer, { storeFieldName }) =>
          storeFieldName.includes(argument) ? changed(answer, argumentsIn(storeFieldName)) : answer,
      });
      confirmList(print(client.documentTransform.transformDocument(query)));
    },
  };
}
