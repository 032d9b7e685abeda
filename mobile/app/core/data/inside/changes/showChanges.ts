import {
  changeOfRecordFields,
  changeOfRecords,
  changeTogether,
  type ShownChange,
} from '../requests/shownChange';
import { type ChangeKind, kindNamed } from './changeKinds';
import { consequencesOf } from './consequences';
import { changesOfDependentLists } from './dependentLists';
import { allUnsent } from './unsentChanges';

function shownBy<Data>({ fields, recordIds, show }: ChangeKind<Data>, changes: readonly Data[]) {
  const records = fields ? changes.map(data => changeOfRecords(recordIds(data), fields(data))) : [];
  return [...records, ...(show?.(changes) ?? [])];
}

/**
 * Applies changes, each in this way. Changing the fields of many records in one step is many times
 * faster than one after the other.
 */
function applyAll<Result>(shown: readonly ShownChange[], apply: (change: ShownChange) => Result) {
  const fields = new Map<string, object>();
  for (const { records } of shown) {
    for (const [id, change] of records ?? []) fields.set(id, { ...fields.get(id), ...change });
  }
  // Lists first, because a new row may have been changed as well.
  const results = shown.filter(({ records }) => !records).map(apply);
  if (fields.size === 0) return results;
  const others = [...changesOfDependentLists(fields), changeOfRecordFields(fields)];
  return [...results, ...others.map(apply)];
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
  return runs.flatMap(({ kind, changes }) => shownBy(kind, changes));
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
      const { kind, data } = saved;
      const consequences = consequencesOf([{ kind: kind.name, data }]);
      applyAll(shownBy(kind, [data]), change => change.store());
      for (const consequence of consequences) consequence.store();
      saved.writeAnswer();
    }
    const consequences = consequencesOf(allUnsent());
    hideChanges = applyAll(shownUnsent(), change => change.show());
    for (const consequence of consequences) hideChanges.push(consequence.show());
  });
}
