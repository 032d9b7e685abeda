import type { TypedDocumentNode } from '@apollo/client';
import { type FragmentDefinitionNode, Kind, type SelectionNode } from 'graphql';
import { type CachedRecord, forEachRecord, isPlain } from '../cache/recordsInAnswers';
import { client } from './client';

/** The value of a field that the cache doesn't know: null, or an empty list with pages. */
const unknownValue = (field: SelectionNode) =>
  field.kind === Kind.FIELD &&
  field.selectionSet?.selections.some(
    part => part.kind === Kind.FIELD && part.name.value === 'edges',
  )
    ? { edges: [] }
    : null;

/** Answers contain different parts of a record, such as a category with or without its parent. */
function addFields(known: CachedRecord, record: CachedRecord) {
  for (const [name, value] of Object.entries(record)) {
    if (value === null) continue;
    const isWhole = isPlain(value) || Array.isArray(value);
    known[name] = isWhole ? value : { ...(known[name] as object), ...(value as object) };
  }
}

/**
 * Returns what the cache knows about records, in the form of a fragment without further fragments
 * at its top. So something new can be shown before the back end has stored it. Unknown fields are
 * null, even if the schema forbids that.
 */
export function knownRecords<Data>(
  type: string,
  ids: readonly string[],
  fragment: TypedDocumentNode<Data>,
): Data[] {
  const [definition] = fragment.definitions as readonly FragmentDefinitionNode[];
  const known = new Map(ids.map(id => [`${type}:${id}`, { __typename: type, id } as CachedRecord]));
  forEachRecord((client.cache.extract() as CachedRecord).ROOT_QUERY, (cacheId, record) => {
    const fields = known.get(cacheId);
    if (fields) addFields(fields, record);
  });
  return [...known].map(([id, fields]) => {
    const options = { id, fragment, fragmentName: definition.name.value, returnPartialData: true };
    addFields(fields, client.cache.readFragment(options, true) ?? {});
    const requested = definition.selectionSet.selections.map(field => {
      const name = field.kind === Kind.FIELD ? field.name.value : '';
      return [name, fields[name] ?? unknownValue(field)];
    });
    return Object.fromEntries([['__typename', type], ...requested]) as Data;
  });
}
