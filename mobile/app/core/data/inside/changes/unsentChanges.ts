import { appStore, statePersistor } from '../../../store/appStore';
import { addSlice } from '../../../store/state';
import { pluralize } from '../../../utils/units';
import type { Answer, ChangeKind } from './changeKinds';

/** A change that the back end hasn't answered yet. It is stored on the device. */
export type Change<Data = unknown> = {
  /** The back end makes a change with the same key only once. */
  key: string;
  /** By the clock of the back end. */
  madeAt: number;
  /** Since when the user belonged to the household for which they made it. */
  memberSince?: string;
  kind: string;
  data: Data;
};

const MADE_CHANGE = 'MADE_CHANGE';
const SETTLED_CHANGE = 'SETTLED_CHANGE';
const CHANGES_WAIT = 'CHANGES_WAIT';

/** Adds a change to the queue, in the place of the one that it `replaces`. */
export const madeChange = (change: Change, replaces?: string) =>
  ({ type: MADE_CHANGE, payload: { change, replaces } }) as const;

type SavedIds = Readonly<Record<string, string>>;

type SplitIds = NonNullable<Answer['splitIds']>;

/** Removes a change from the queue: it was saved, refused or undone. */
export const settledChange = (key: string, savedIds?: SavedIds, splitIds?: SplitIds) =>
  ({ type: SETTLED_CHANGE, payload: { key, savedIds, splitIds } }) as const;

/** The types of the actions after which other changes wait to be sent than before. */
export const CHANGES_OF_UNSENT = [MADE_CHANGE, SETTLED_CHANGE];

/** After a failed attempt, the screens show which changes wait for the next one. */
export const changesWait = (areWaiting: boolean) =>
  ({ type: CHANGES_WAIT, payload: areWaiting }) as const;

type State = {
  unsent: readonly Change[];
  /** A sheet that was opened before its record was saved still uses the device's own id. */
  savedIds: SavedIds;
  areWaiting: boolean;
};

/** Replaces the device's own ids, wherever they stand in a change. */
export function withSavedIds<Value>(
  value: Value,
  savedIds: SavedIds,
  splitIds: SplitIds = {},
): Value {
  if (typeof value === 'string') {
    return (Object.hasOwn(savedIds, value) ? savedIds[value] : value) as Value;
  }
  if (!value || typeof value !== 'object') return value;
  if (Array.isArray(value)) {
    return value.flatMap(entry =>
      typeof entry === 'string' && Object.hasOwn(splitIds, entry)
        ? splitIds[entry]
        : [withSavedIds(entry, savedIds, splitIds)],
    ) as Value;
  }
  return Object.fromEntries(
    Object.entries(value).map(([name, field]) => [name, withSavedIds(field, savedIds, splitIds)]),
  ) as Value;
}

function changes(
  state: State = { unsent: [], savedIds: {}, areWaiting: false },
  { type, payload }: ReturnType<typeof madeChange | typeof settledChange | typeof changesWait>,
): State {
  switch (type) {
    case MADE_CHANGE: {
      const change = withSavedIds(payload.change, state.savedIds);
      const unsent = payload.replaces
        ? state.unsent.map(known => (known.key === payload.replaces ? change : known))
        : [...state.unsent, change];
      return { ...state, unsent };
    }
    case SETTLED_CHANGE: {
      const unsent = state.unsent.filter(({ key }) => key !== payload.key);
      if (!payload.savedIds) return { ...state, unsent };
      const savedIds = { ...state.savedIds, ...payload.savedIds };
      return { ...state, savedIds, unsent: withSavedIds(unsent, savedIds, payload.splitIds) };
    }
    case CHANGES_WAIT:
      return { ...state, areWaiting: payload };
    default:
      return state;
  }
}

export const getChanges = addSlice('changes', changes, ['unsent']);

/**
 * Resolves when the changes of earlier runs are known. They are only read after this file has
 * loaded, so the function has to be part of it.
 */
export const whenChangesAreRead = () => statePersistor.whenRestored('changes');

export const allUnsent = () => getChanges(appStore.getState()).unsent;
export const areChangesWaiting = () => getChanges(appStore.getState()).areWaiting;

type Kind<Data> = Pick<ChangeKind<Data>, 'name' | 'recordIds'>;

/** Returns the unsent changes of one kind, from the oldest to the newest. */
export const unsentChanges = <Data>({ name }: Kind<Data>) =>
  allUnsent().flatMap(({ kind, data }) => (kind === name ? (data as Data) : []));

/** Tells a user who signs out what becomes of the unsent changes. */
export const willBeSent = (count: number) =>
  `${pluralize(count, 'change')} ${count === 1 ? 'hasn’t' : 'haven’t'} been sent yet. Log in again on this device to send ${count === 1 ? 'it' : 'them'}.`;
