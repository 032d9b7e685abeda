import { changeOfRecordFields, changeTogether, type ShownChange } from '../graphql/showUnsaved';
import { allKinds, type ChangeKind } from './changeKinds';
import { allUnsent } from './unsentChanges';

/** Changing many records in one step is many times faster than one after the other. */
function joinRecords(shown: readonly ShownChange[]) {
  const fields = new Map<string, object>();
  for (const { records } of shown) {
    for (const [id, change] of records ?? []) fields.set(id, { ...fields.get(id), ...change });
  }
  const others = shown.filter(({ records }) => !records);
  return fields.size > 0 ? [changeOfRecordFields(fields), ...others] : others;
}

function unsentAsShown(areWaiting: boolean) {
  const unsent = allUnsent();
  const shown = allKinds().flatMap(kind => {
    const ofKind = unsent.flatMap(change => (change.kind === kind.name ? change.data : []));
    return ofKind.length > 0 ? kind.show(ofKind, areWaiting) : [];
  });
  return joinRecords(shown);
}

let hideChanges: (() => void)[] = [];

type Saved = { kind: ChangeKind<unknown>; data: unknown; writeAnswer: () => void };

/**
 * Shows the unsent changes on top of the cached data. A change that was `saved` becomes part of the
 * cached data, and then what its answer says.
 */
export function showChanges(areWaiting: boolean, saved?: Saved) {
  changeTogether(() => {
    for (const hide of hideChanges) hide();
    if (saved) {
      for (const change of saved.kind.show([saved.data], false)) change.store();
      saved.writeAnswer();
    }
    hideChanges = unsentAsShown(areWaiting).map(change => change.show());
  });
}
