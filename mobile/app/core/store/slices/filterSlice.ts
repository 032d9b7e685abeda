import type { Action } from 'redux';

/** Screens and lists compare this one text to learn that the filters changed. */
export const newHash = () => Math.random().toString(36).slice(2);

export const without = (values: readonly string[], removed: string) =>
  values.filter(value => value !== removed);

export type Change<State> = (state: State, payload: never) => State;

export type FilterAction = Action<string> & { payload?: unknown };

/** A reducer that answers the types of the table and leaves its state alone for all others. */
export const filterReducer =
  <State>(initialState: State, changes: Record<string, Change<State>>) =>
  (state: State = initialState, action: FilterAction): State =>
    Object.hasOwn(changes, action.type)
      ? changes[action.type](state, action.payload as never)
      : state;

/** The table for one slice: its own types end in its name. */
export const named = <State>(name: string, changes: Record<string, Change<State>>) =>
  Object.fromEntries(Object.entries(changes).map(([type, change]) => [type + name, change]));
