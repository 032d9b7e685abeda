import type { Store } from 'redux';
import { keyValueStorage } from '../../platform/storage/keyValueStorage';
import { STORED_FIELDS_READ } from '../actions/actionTypes';
import { logError } from '../logging/log';
import { UNSENT_SLICES, withOwnEntries } from './unsentRecords';
import { keepUnsentWork } from './unsentWork';

type Slice = Readonly<Record<string, unknown>>;
type Slices = Record<string, Slice>;

/**
 * The fields of each slice that are restored at the next start. All others start with their initial
 * value.
 */
const storedFields = new Map<string, readonly string[]>([
  ['tooltip', ['tooltipIdsShown']],
  ['household', ['householdCoreIngredientsById', 'hash']],
]);

/**
 * Signing out deletes all of these, including those of features that weren't opened in this run.
 */
const RECORDS = [
  'tooltip',
  'household',
  'shopping',
  'recipe',
  'plan',
  'store',
  // Written by earlier versions.
  'listTicks',
  'listAdditions',
  'LIST_CHANGES_OF_LAST_SESSION',
];

let restoreLateSlice: ((slice: string) => void) | undefined;

export function storeFields(slice: string, fields: readonly string[]) {
  if (fields.length === 0) return;
  if (!RECORDS.includes(slice) && !UNSENT_SLICES.includes(slice))
    throw new Error(`Signing out wouldn't delete the record "${slice}"`);
  storedFields.set(slice, fields);
  restoreLateSlice?.(slice);
}

function parseRecord(record: string | null): Slice | undefined {
  try {
    return record ? JSON.parse(record) : undefined;
  } catch (error) {
    logError(error);
  }
}

const readRecord = async (slice: string) =>
  parseRecord((await keyValueStorage.getItem(slice).catch(logError)) ?? null);

const isMap = (value: unknown): value is Slice =>
  !!value && typeof value === 'object' && !Array.isArray(value);

/**
 * Returns the new record of a slice that this tab has changed from `before` to `now`. What another
 * tab has stored stays, also other entries of the same field, such as the servings of other recipes.
 */
function updateRecord(record: string | null, before: Slice, now: Slice) {
  const stored = parseRecord(record) ?? {};
  const own = Object.entries(now).filter(([field, value]) => value !== before[field]);
  const changed = own.map(([field, value]) => {
    const [others, former] = [stored[field], before[field]];
    const areMaps = isMap(value) && isMap(others) && isMap(former);
    return [field, areMaps ? withOwnEntries(others, former, value) : value];
  });
  return JSON.stringify({ ...now, ...stored, ...Object.fromEntries(changed) });
}

export type StatePersistor = {
  /** Deletes what is stored for the user who signs out, except for their unsent work. */
  purge: () => Promise<unknown>;
  /** Resolves when the slice has been restored from the storage. */
  whenRestored: (slice: string) => Promise<unknown>;
  /** Resolves when all unsent work is stored. */
  whenWorkIsStored: () => Promise<unknown>;
  /** Deletes the unsent work of a user whose account is gone. */
  forgetWork: () => Promise<unknown>;
};

/** Restores the stored fields, and stores them again whenever they change. */
export function keepStoredFields(store: Store): StatePersistor {
  const getSlices = () => store.getState() as unknown as Slices;
  const restored = new Set<string>();
  const restoring = new Map<string, Promise<void>>();
  let stored = getSlices();

  async function restore(slices: readonly string[]) {
    const records = await Promise.all(slices.map(async name => [name, await readRecord(name)]));
    store.dispatch({ type: STORED_FIELDS_READ, payload: Object.fromEntries(records) });
    for (const slice of slices) restored.add(slice);
  }

  function storeChanges() {
    const state = getSlices();
    for (const slice of restored) {
      const fields = storedFields.get(slice) ?? [];
      const before = stored[slice];
      if (fields.every(field => state[slice][field] === before[field])) continue;
      const now = Object.fromEntries(fields.map(field => [field, state[slice][field]]));
      keyValueStorage
        .updateItem(slice, record => updateRecord(record, before, now))
        .catch(logError);
    }
    stored = state;
  }

  function startToRestore(slices: readonly string[]) {
    const work = restore(slices);
    for (const slice of slices) restoring.set(slice, work);
  }

  store.subscribe(storeChanges);
  startToRestore([...storedFields.keys()].filter(slice => !UNSENT_SLICES.includes(slice)));
  const unsentWork = keepUnsentWork(store, storedFields);
  restoreLateSlice = slice =>
    UNSENT_SLICES.includes(slice) ? unsentWork.addSlice(slice) : startToRestore([slice]);

  return {
    whenRestored: async slice =>
      UNSENT_SLICES.includes(slice) ? unsentWork.whenRead() : restoring.get(slice),
    whenWorkIsStored: unsentWork.whenStored,
    forgetWork: unsentWork.forget,
    purge: () => Promise.all(RECORDS.map(name => keyValueStorage.removeItem(name))),
  };
}
