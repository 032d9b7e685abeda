import { keyValueStorage } from '../../platform/keyValueStorage';
import { logError } from '../logging/log';
import type { AppStore, StatePersistor } from './appStore';
import type { RootState } from './state';

export const STORED_FIELDS_READ = 'STORED_FIELDS_READ';

/** What outlives a run; every other field starts anew. The record's key is the slice's name. */
const STORED_FIELDS = {
  tooltip: ['tooltipIdsShown'],
  shopping: ['hideChecked'],
  recipe: ['scaledRecipeServings', 'hideIngredientsInDirections'],
  household: ['householdCoreIngredientsById', 'hash'],
  plan: ['layout'],
  store: ['orderIdsForStoreConnection'],
} as const satisfies { [Slice in keyof RootState]?: readonly (keyof RootState[Slice])[] };

type StoredSlice = keyof typeof STORED_FIELDS;
const STORED_SLICES = Object.keys(STORED_FIELDS) as StoredSlice[];

export type StoredFields = { [Slice in StoredSlice]?: Partial<RootState[Slice]> };

const storedFieldsOf = (state: RootState, slice: StoredSlice) =>
  STORED_FIELDS[slice].map(field => [field, state[slice][field as never]] as const);

async function readStoredFields(): Promise<StoredFields> {
  const records = await Promise.all(
    STORED_SLICES.map(async slice => {
      try {
        const record = await keyValueStorage.getItem(slice);
        return [slice, record ? JSON.parse(record) : undefined];
      } catch (error) {
        logError(error);
        return [slice, undefined];
      }
    }),
  );
  return Object.fromEntries(records);
}

/** Brings the stored fields back into the state and from then on stores each of their changes. */
export function keepStoredFields(store: AppStore): StatePersistor {
  let stored = store.getState();

  const storeChanges = () => {
    const state = store.getState();
    for (const slice of STORED_SLICES) {
      const fields = storedFieldsOf(state, slice);
      const before = storedFieldsOf(stored, slice);
      if (fields.every(([, value], position) => value === before[position][1])) continue;
      keyValueStorage.setItem(slice, JSON.stringify(Object.fromEntries(fields))).catch(logError);
    }
    stored = state;
  };

  readStoredFields().then(payload => {
    store.dispatch({ type: STORED_FIELDS_READ, payload });
    stored = store.getState();
    store.subscribe(storeChanges);
  });

  return {
    purge: () => Promise.all(STORED_SLICES.map(slice => keyValueStorage.removeItem(slice))),
  };
}
