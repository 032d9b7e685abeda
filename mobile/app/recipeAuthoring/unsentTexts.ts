import { useSelector } from 'react-redux';
import { appStore } from '../core/store/appStore';
import { addSlice } from '../core/store/state';

const KEEP_UNSENT_TEXT = 'KEEP_UNSENT_TEXT';

/** A text that isn't saved yet, and the saved text from which the user started. */
export type UnsentText = { text: string; before: string };

export const keepUnsentText = (key: string, unsent?: UnsentText) =>
  ({ type: KEEP_UNSENT_TEXT, payload: { [key]: unsent } }) as const;

type State = { unsent: Readonly<Record<string, UnsentText | undefined>> };

const recipeTexts = (
  state: State = { unsent: {} },
  { type, payload }: ReturnType<typeof keepUnsentText>,
): State => (type === KEEP_UNSENT_TEXT ? { unsent: { ...state.unsent, ...payload } } : state);

const getRecipeTexts = addSlice('recipeTexts', recipeTexts, ['unsent']);

/** Returns all unsaved texts by their keys. */
export const useUnsentTexts = () => useSelector((state: object) => getRecipeTexts(state).unsent);

/**
 * Returns a text that the user can edit. Unsaved changes are kept even when the application is
 * closed. Without any, this is the saved text.
 */
export function useUnsentText(key: string, saved: string) {
  const unsent = useUnsentTexts()[key];
  const keep = (kept?: UnsentText) => appStore.dispatch(keepUnsentText(key, kept));
  const before = unsent?.before ?? saved;
  return {
    text: unsent?.text ?? saved,
    /** The unsaved text; undefined if the user hasn't changed anything. */
    unsent,
    write: (text: string) => keep(text === before ? undefined : { text, before }),
    keep,
    forget: () => keep(),
  };
}
