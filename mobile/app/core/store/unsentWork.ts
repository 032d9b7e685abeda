import type { Store } from 'redux';
import { keyValueStorage } from '../../platform/storage/keyValueStorage';
import { STORED_FIELDS_READ } from '../actions/actionTypes';
import { logError } from '../logging/log';
import { createSignal } from './signal';
import {
  parseUnsent,
  recordOf,
  UNSENT_SLICES,
  type UnsentSlice,
  updateUnsent,
  withOwnWork,
} from './unsentRecords';

/**
 * False while the device has no space for what the user does. Then only the open
 * application knows it.
 */
export const canStoreWork = createSignal(true);

const noteSpace = (hasSpace: boolean) => {
  if (canStoreWork.get() !== hasSpace) canStoreWork.set(hasSpace);
};

type Slices = Record<string, UnsentSlice>;

const isEmpty = (work: UnsentSlice) =>
  Object.values(work).every(entries => Object.keys(entries).length === 0);

/**
 * Stores what a user has changed or written, but not sent yet. It belongs to that user: it
 * stays on the device when they sign out, and comes back when they sign in again, whoever was
 * signed in meanwhile.
 */
export function keepUnsentWork(store: Store, storedFields: Map<string, readonly string[]>) {
  const workIn = (slice: string): UnsentSlice => {
    const state = (store.getState() as unknown as Slices)[slice];
    // A new slice is only part of the state after the next action.
    if (!state) return {};
    return Object.fromEntries((storedFields.get(slice) ?? []).map(field => [field, state[field]]));
  };

  let userId: string | null = null;
  /** What the records of this user contain. A slice is missing until its record was read. */
  let stored: Slices = {};
  let reading: Promise<unknown> = Promise.resolve();
  let writing: Promise<unknown> = Promise.resolve();

  async function write(slice: string, before: UnsentSlice, now: UnsentSlice) {
    const writer = userId;
    if (!writer) return;
    stored[slice] = now;
    try {
      await keyValueStorage.updateItem(recordOf(slice, writer), record =>
        updateUnsent(record, before, now),
      );
      noteSpace(true);
    } catch (error) {
      logError(error);
      // The next change is written together with this one.
      if (userId === writer) stored[slice] = before;
      noteSpace(false);
    }
  }

  async function read(slices: readonly string[]) {
    const reader = userId;
    if (!reader || slices.length === 0) return;
    const records = await Promise.all(
      slices.map(slice => keyValueStorage.getItem(recordOf(slice, reader)).catch(logError)),
    );
    if (userId !== reader) return;
    const work: Slices = {};
    slices.forEach((slice, place) => {
      const doneMeanwhile = workIn(slice);
      work[slice] = withOwnWork(parseUnsent(records[place] || null) ?? {}, {}, doneMeanwhile);
      stored[slice] = isEmpty(doneMeanwhile) ? work[slice] : {};
    });
    store.dispatch({ type: STORED_FIELDS_READ, payload: work });
  }

  const startToRead = (slices: readonly string[]) => {
    reading = Promise.all([reading, read(slices)]);
  };

  store.subscribe(() => {
    const present = store.getState().authProps.userId;
    if (present !== userId) {
      // The state was reset or is about to be filled, so it tells nothing about the records.
      userId = present;
      stored = {};
      startToRead(UNSENT_SLICES.filter(slice => storedFields.has(slice)));
      return;
    }
    for (const [slice, before] of Object.entries(stored)) {
      const now = workIn(slice);
      if (Object.keys(now).every(field => now[field] === before[field])) continue;
      writing = Promise.all([writing, write(slice, before, now)]);
    }
  });

  return {
    /** For the slices of features that load while the application is running. */
    addSlice: (slice: string) => startToRead([slice]),
    whenRead: () => reading,
    whenStored: () => writing,
    async forget() {
      const records = UNSENT_SLICES.map(slice => recordOf(slice, userId ?? ''));
      stored = {};
      await Promise.all(records.map(record => keyValueStorage.removeItem(record)));
    },
  };
}
