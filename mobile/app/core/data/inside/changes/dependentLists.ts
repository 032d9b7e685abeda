import type { TypedDocumentNode } from '@apollo/client';
import type { FragmentDefinitionNode } from 'graphql';
import type { ChangedRecords } from '../cache/recordsInAnswers';
import type { ShownChange } from '../requests/shownChange';
import { recordsBefore } from './record';

/** A record whose fields change, before and after that. */
export type FieldChange<Data> = {
  id: string;
  fields: Partial<Data>;
  before: Partial<Data>;
  after: Partial<Data>;
};

type Show<Data> = (changes: readonly FieldChange<Data>[]) => readonly ShownChange[];

const dependent = new Map<string, { fragment: TypedDocumentNode; show: Show<object> }>();

/**
 * Some lists contain records because of their fields, such as all that is frozen. `show` moves
 * records in and out of them whenever a field changes, whichever kind of change does it. Called
 * while the module loads. The fragment names what `show` reads of a record.
 */
export function defineDependentLists<Data extends object>(
  fragment: TypedDocumentNode<Data>,
  show: Show<Data>,
) {
  const [{ typeCondition }] = fragment.definitions as readonly FragmentDefinitionNode[];
  dependent.set(typeCondition.name.value, { fragment, show: show as Show<object> });
}

/** Returns what changes in such lists when these fields do. */
export function changesOfDependentLists(changed: ChangedRecords): ShownChange[] {
  const fieldsByType = Map.groupBy(changed, ([cacheId]) => cacheId.split(':', 1)[0]);
  return [...fieldsByType].flatMap(([type, records]) => {
    const lists = dependent.get(type);
    if (!lists) return [];
    const ids = records.map(([cacheId]) => cacheId.slice(type.length + 1));
    const before = recordsBefore(lists.fragment, ids);
    return lists.show(
      records.map(([, fields], index) => ({
        id: ids[index],
        fields,
        before: before[index],
        after: { ...before[index], ...fields },
      })),
    );
  });
}
