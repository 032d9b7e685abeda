import type { TypedDocumentNode } from '@apollo/client';
import { type FieldNode, type FragmentDefinitionNode, Kind, type SelectionSetNode } from 'graphql';
import { type CachedRecord, forEachRecord, isPlain } from '../cache/recordsInAnswers';
import { client } from './client';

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

/** Answers contain different parts of a record, such as a category with or without its parent. */
function addFields(known: CachedRecord, record: CachedRecord) {
  for (const [name, value] of Object.entries(record)) {
    if (value === null) continue;
    const isWhole = isPlain(value) || Array.isArray(value);
    known[name] = isWhole ? value : { ...(known[name] as object), ...(value as object) };
  }
}

/**
 * Returns what the cache knows about records, in the form of a fragment. So something new can be
 * shown before the back end has stored it. Unknown fields are null, even if the schema forbids that.
 */
export function knownRecords<Data>(
  type: string,
  ids: readonly string[],
  fragment: TypedDocumentNode<Data>,
): Data[] {
  const fragments = fragment.definitions as readonly FragmentDefinitionNode[];
  const [definition] = fragments;
  /** What stands for a field that the cache doesn't know: null, or an empty list with pages. */
  const unknownValue = ({ selectionSet }: FieldNode) =>
    selectionSet && fieldsIn(selectionSet, fragments).some(({ name }) => name.value === 'edges')
      ? { edges: [] }
      : null;
  const known = new Map(ids.map(id => [`${type}:${id}`, { __typename: type, id } as CachedRecord]));
  forEachRecord((client.cache.extract() as CachedRecord).ROOT_QUERY, (cacheId, record) => {
    const fields = known.get(cacheId);
    if (fields) addFields(fields, record);
  });
  return [...known].map(([id, fields]) => {
    const options = { id, fragment, fragmentName: definition.name.value, returnPartialData: true };
    addFields(fields, client.cache.readFragment(options, true) ?? {});
    const requested = fieldsIn(definition.selectionSet, fragments).map(field => {
      const name = field.name.value;
      return [name, fields[name] ?? unknownValue(field)];
    });
    return Object.fromEntries([['__typename', type], ...requested]) as Data;
  });
}
