import {
  changeOfRecordFields,
  changeOfRecords,
  changeTogether,
  type ShownChange,
} from '../requests/shownChange';
import { type ChangeKind, kindNamed } from './changeKinds';
import { allUnsent } from './unsentChanges';

function shownBy<Data>({ fields, recordIds, show }: ChangeKind<Data>, changes: readonly Data[]) {
  const records = fields ? changes.map(data => changeOfRecords(recordIds(data), fields(data))) : [];
  return [...records, ...(show?.(changes) ?? [])];
}

/** Changing many records in one step is many times faster than one after the other. */
function joinRecords(shown: readonly ShownChange[]) {
  const fields = new Map<string, object>();
  for (const { records } of shown) {
    for (const [id, change] of records ?? []) fields.set(id, { ...fields.get(id), ...change });
  }
  const others = shown.filter(({ records }) => !records);
  // Lists first, because a new row may have been changed as well.
  return fields.size > 0 ? [...others, changeOfRecordFields(fields)] : others;
}

/** In the order in which they were made: what is added first can be moved or deleted afterwards. */
function shownUnsent() {
  const runs: { kind: ChangeKind<unknown>; changes: unknown[] }[] = [];
  for (const { kind: name, data } of allUnsent()) {
    const kind = kindNamed(name);
    const last = runs.at(-1);
    if (last && last.kind === kind) last.changes.push(data);
    else if (kind) runs.push({ kind, changes: [data] });
  }
  return joinRecords(runs.flatMap(({ kind, changes }) => shownBy(kind, changes)));
}

let hideChanges: (() => void)[] = [];

type Saved = { kind: ChangeKind<unknown>; data: unknown; writeAnswer: () => void };

/**
 * Shows the unsent changes on top of the cached data. A change that was `saved` becomes part of the
 * cached data, and then what its answer says.
 */
export function showChanges(saved?: Saved) {
  changeTogether(() => {
    // The last one first: Apollo rebuilds the layers above one that is removed, without noticing
    // all that this changes.
    for (const hide of [...hideChanges].reverse()) hide();
    if (saved) {
      for (const change of shownBy(saved.kind, [saved.data])) change.store();
      saved.writeAnswer();
    }
    hideChanges = shownUnsent().map(change => change.show());
  });
}
