import type { OperationVariables, TypedDocumentNode } from '@apollo/client';
import { type FieldNode, type FragmentDefinitionNode, Kind, type SelectionSetNode } from 'graphql';
import { useRef, useSyncExternalStore } from 'react';
import { appStore } from '../../../store/appStore';
import { type CachedRecord, isPlain } from '../cache/recordsInAnswers';
import { cache } from '../requests/client';
import { unsavedFieldsOf } from '../requests/shownChange';
import { isNewRecord } from './newIds';
import { getChanges } from './unsentChanges';

/** Returns the fields that are selected directly, or by other fragments of the same document. */
const fieldsIn = (
  { selections }: SelectionSetNode,
  fragments: readonly FragmentDefinitionNode[],
): FieldNode[] =>
  selections.flatMap(part => {
    if (part.kind === Kind.FIELD) return part;
    const spread =
      part.kind === Kind.INLINE_FRAGMENT
        ? part
        : fragments.find(({ name }) => name.value === part.name.value);
    return spread ? fieldsIn(spread.selectionSet, fragments) : [];
  });

type Selection = {
  type: string;
  name: string;
  selectionSet: SelectionSetNode;
  fragments: readonly FragmentDefinitionNode[];
  fieldNames: readonly string[];
};

const selections = new WeakMap<object, Selection>();

/** Expects a fragment whose first definition is the fragment itself. */
function selectionOf(fragment: TypedDocumentNode<unknown>): Selection {
  const known = selections.get(fragment);
  if (known) return known;
  const fragments = fragment.definitions as readonly FragmentDefinitionNode[];
  const [{ name, typeCondition, selectionSet }] = fragments;
  const fields = fieldsIn(selectionSet, fragments);
  const selection = {
    type: typeCondition.name.value,
    name: name.value,
    selectionSet,
    fragments,
    fieldNames: fields.map(field => field.name.value),
  };
  selections.set(fragment, selection);
  return selection;
}

/** Answers contain different parts of a record, such as a category with or without its parent. */
function addFields(known: CachedRecord, record: object) {
  for (const [name, value] of Object.entries(record)) {
    const before = known[name] as CachedRecord | null | undefined;
    const isSameRecord = !isPlain(before) && value?.id !== undefined && before?.id === value.id;
    known[name] = isSameRecord ? { ...before, ...value } : value;
  }
}

function readRecords<Data>(
  fragment: TypedDocumentNode<Data>,
  ids: readonly string[],
  hasUnsentFields: boolean,
): Partial<Data>[] {
  if (ids.length === 0) return [];
  const { type, name, fieldNames } = selectionOf(fragment);
  const { savedIds } = getChanges(appStore.getState());
  const cacheIds = ids.map(id => `${type}:${savedIds[id] ?? id}`);
  const found = new Map(cacheIds.map(id => [id, {} as CachedRecord]));
  cache.findRecords(found, !cacheIds.some(isNewRecord), (id, record) =>
    addFields(found.get(id) as CachedRecord, record),
  );
  return cacheIds.map(id => {
    const record = { ...found.get(id) };
    const options = { id, fragment, fragmentName: name, returnPartialData: true };
    addFields(record, cache.readFragment(options, hasUnsentFields) ?? {});
    if (hasUnsentFields) addFields(record, unsavedFieldsOf(id));
    const known = fieldNames.flatMap(field =>
      record[field] === undefined ? [] : [[field, record[field]]],
    );
    return Object.fromEntries(known);
  });
}

/** What `recordsNow` has returned since the last change, because several rows ask for it. */
let latest = new WeakMap<object, Map<string, object>>();
cache.changed.subscribe(() => {
  latest = new WeakMap();
});

/**
 * Returns records as they are now: with unsent changes, and wherever the device knows them from.
 * Fields that it doesn't know are missing.
 */
export function recordsNow<Data>(
  fragment: TypedDocumentNode<Data>,
  ids: readonly string[],
): Partial<Data>[] {
  if (cache.isChanging) return readRecords(fragment, ids, true);
  const known = latest.get(fragment) ?? new Map<string, object>();
  latest.set(fragment, known);
  const unread = ids.filter(id => !known.has(id));
  for (const [index, record] of readRecords(fragment, unread, true).entries()) {
    known.set(unread[index], record);
  }
  return ids.map(id => known.get(id) as Partial<Data>);
}

/** Like `recordsNow`, but without the unsent changes of single fields. */
export const recordsBefore = <Data>(fragment: TypedDocumentNode<Data>, ids: readonly string[]) =>
  readRecords(fragment, ids, false);

/**
 * Returns one record as `recordsNow` does.
 *
 *     const { availableQuantity = 1 } = recordNow(PURCHASE_FRAGMENT, purchaseId);
 */
export const recordNow = <Data>(fragment: TypedDocumentNode<Data>, id: string) =>
  recordsNow(fragment, [id])[0];

/**
 * Returns all answers to such a query, whatever its variables were, without unsent changes. Only for
 * answers that are kept whole.
 */
export const answersBefore = <Data, Variables extends OperationVariables>(
  query: TypedDocumentNode<Data, Variables>,
) =>
  cache.storedAnswersTo(query).filter(answer => answer !== null) as NonNullable<Data[keyof Data]>[];

const followCache = (onChange: () => void) => {
  const following = cache.changed.subscribe(onChange);
  return () => following.unsubscribe();
};

const isSameList = (one: readonly unknown[], other: readonly unknown[]) =>
  one.length === other.length && one.every((record, index) => record === other[index]);

/** Like `recordsNow`, and follows the records while they are on screen. */
export function useRecords<Data>(fragment: TypedDocumentNode<Data>, ids: readonly string[]) {
  const known = useRef({ text: '[]', records: [] as Partial<Data>[] });
  return useSyncExternalStore(followCache, () => {
    const records = recordsNow(fragment, ids);
    if (isSameList(records, known.current.records)) return known.current.records;
    const text = JSON.stringify(records);
    if (known.current.text !== text) known.current = { text, records };
    return known.current.records;
  });
}

const NOTHING = {};

/**
 * Returns a record as it is now, and follows it while it is on screen: with unsent changes, and
 * wherever the device knows it from. Fields that it doesn't know are missing.
 *
 *     const { frozen } = useRecord(PURCHASE_FRAGMENT, purchaseId);
 */
export const useRecord = <Data>(
  fragment: TypedDocumentNode<Data>,
  id?: string | null,
): Partial<Data> => useRecords(fragment, id ? [id] : [])[0] ?? NOTHING;

/** Adds the fields that the device doesn't know: null, or an empty list with pages. */
function complete(
  value: unknown,
  selectionSet: SelectionSetNode,
  fragments: readonly FragmentDefinitionNode[],
): unknown {
  if (isPlain(value)) return value;
  if (Array.isArray(value)) return value.map(entry => complete(entry, selectionSet, fragments));
  const record = { ...(value as CachedRecord) };
  for (const { name, selectionSet: selected } of fieldsIn(selectionSet, fragments)) {
    const hasPages = selected && fieldsIn(selected, fragments).some(isEdges);
    const known = record[name.value] ?? (hasPages ? { edges: [] } : null);
    record[name.value] = selected ? complete(known, selected, fragments) : known;
  }
  return record;
}

const isEdges = ({ name }: FieldNode) => name.value === 'edges';

/**
 * Like `recordsNow`, so that something new can be shown before the back end has stored it. Unknown
 * fields are null, even if the schema forbids that.
 */
export function knownRecords<Data>(fragment: TypedDocumentNode<Data>, ids: readonly string[]) {
  const { type, selectionSet, fragments } = selectionOf(fragment);
  return recordsNow(fragment, ids).map(
    (record, index) =>
      complete({ __typename: type, id: ids[index], ...record }, selectionSet, fragments) as Data,
  );
}
