import type { ShownChange } from '../requests/shownChange';
import type { ChangeKind } from './changeKinds';

/** Returns the data of the changes of one kind, from the oldest to the newest. */
type ChangesOf = <Data>(kind: Pick<ChangeKind<Data>, 'name' | 'recordIds'>) => readonly Data[];

type Consequences = (changesOf: ChangesOf) => readonly ShownChange[];

const defined: Consequences[] = [];

/**
 * What a change means for records that its kind needn't know, such as a shorter list for the carts
 * that are computed from it. Called while the module loads. `consequences` receives all changes
 * that are shown together.
 */
export function defineConsequences(consequences: Consequences) {
  defined.push(consequences);
}

/** Call this before the changes are stored, because their consequences depend on what was before. */
export const consequencesOf = (changes: readonly { kind: string; data: unknown }[]) =>
  defined.flatMap(consequences =>
    consequences(({ name }) =>
      changes.flatMap(({ kind, data }) => (kind === name ? (data as never) : [])),
    ),
  );
