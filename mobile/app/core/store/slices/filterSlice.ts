import type { Action } from 'redux';

/** Screens and lists compare the hash to find out whether the filters have changed. */
export const newHash = () => Math.random().toString(36).slice(2);

export type Change<State> = (state: State, payload: never) => State;

/** Returns the fields that an action changes, given its payload. */
type NewFields<State, Payload> = (payload: Payload, state: State) => Partial<State>;

/**
 * Returns the two kinds of state changes for a filter slice. `complete` computes the fields that
 * depend on others.
 */
export function changesOf<State extends { filterCount: number; hash: string }>(
  countFilters: (state: State) => number,
  complete = (state: State) => state,
) {
  const plain =
    <Payload>(newFields: NewFields<State, Payload>) =>
    (state: State, payload: Payload) =>
      complete({ ...state, ...newFields(payload, state) });

  /**
   * Changes the filters themselves: they are counted again, and the lists reload because the hash
   * changes.
   */
  const filter = <Payload>(newFields: NewFields<State, Payload>) => {
    const update = plain(newFields);
    return (state: State, payload: Payload): State => {
      const next = update(state, payload);
      return { ...next, filterCount: countFilters(next), hash: newHash() };
    };
  };

  return { plain, filter };
}

type Lists<Field extends string> = Record<Field, readonly string[]>;

export const addTo =
  <Field extends string>(field: Field) =>
  (added: string, state: Lists<Field>): Lists<Field> => ({
    ...state,
    [field]: [...state[field], added],
  });

export const removeFrom =
  <Field extends string>(field: Field) =>
  (removed: string, state: Lists<Field>): Lists<Field> => ({
    ...state,
    [field]: state[field].filter(value => value !== removed),
  });

type FilterAction = Action<string> & { payload?: unknown };

/** Returns a reducer that handles the action types in `changes` and ignores all others. */
export const filterReducer =
  <State>(initialState: State, changes: Record<string, Change<State>>) =>
  (state: State = initialState, action: FilterAction): State =>
    Object.hasOwn(changes, action.type)
      ? changes[action.type](state, action.payload as never)
      : state;

/** Returns the changes for one slice, whose action types end in its name. */
export const named = <State>(name: string, changes: Record<string, Change<State>>) =>
  Object.fromEntries(Object.entries(changes).map(([type, change]) => [type + name, change]));
