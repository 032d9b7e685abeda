import type { TypedDocumentNode } from '@apollo/client';
import { type FragmentDefinitionNode, Kind, type SelectionNode } from 'graphql';
import { client } from './client';
import { type CachedRecord, forEachRecord } from './recordsInAnswers';

/** The value of a field that the cache doesn't know: null, or an empty list with pages. */
const unknownValue = (field: SelectionNode) =>
  field.kind === Kind.FIELD &&
  field.selectionSet?.selections.some(
    part => part.kind === Kind.FIELD && part.name.value === 'edges',
  )
    ? { edges: [] }
    : null;

/**
 * Returns all that the cache knows about a record, such as `RecipeNode:7`, in the form of a fragment
 * without further fragments at its top. So a new list item can be shown before the back end has
 * answered. Returns undefined if no answer contains the record.
 */
export function knownRecord<Data>(cacheId: string, fragment: TypedDocumentNode<Data>) {
  const [definition] = fragment.definitions as readonly FragmentDefinitionNode[];
  const options = { id: cacheId, fragment, fragmentName: definition.name.value };
  const entry = client.cache.readFragment({ ...options, returnPartialData: true }, true);
  const known: CachedRecord = {};
  forEachRecord((client.cache.extract() as CachedRecord).ROOT_QUERY, (id, record) => {
    if (id === cacheId) Object.assign(known, record);
  });
  Object.assign(known, entry);
  if (!known.id) return undefined;

  const fields = definition.selectionSet.selections.map(field => {
    const name = field.kind === Kind.FIELD ? field.name.value : '';
    return [name, known[name] ?? unknownValue(field)];
  });
  return Object.fromEntries([...fields, ['__typename', known.__typename]]) as Data;
}
