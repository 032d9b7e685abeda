import { useSelector } from 'react-redux';
import { appStore } from '../core/store/appStore';
import { addSlice } from '../core/store/state';

const KEEP_UNSENT_TEXT = 'KEEP_UNSENT_TEXT';

/** What was written and not saved, and the saved text that it began with. */
export type UnsentText = { text: string; before: string };

const keepUnsentText = (key: string, unsent?: UnsentText) =>
  ({ type: KEEP_UNSENT_TEXT, payload: { [key]: unsent } }) as const;

type State = { unsent: Readonly<Record<string, UnsentText | undefined>> };

const recipeTexts = (
  state: State = { unsent: {} },
  { type, payload }: ReturnType<typeof keepUnsentText>,
): State => (type === KEEP_UNSENT_TEXT ? { unsent: { ...state.unsent, ...payload } } : state);

const getRecipeTexts = addSlice('recipeTexts', recipeTexts, ['unsent']);

/**
 * A text that stays until it is saved, also when the application is closed. As long as nobody writes, it
 * follows the saved one.
 */
export function useUnsentText(key: string, saved: string) {
  const unsent = useSelector((state: object) => getRecipeTexts(state).unsent[key]);
  const keep = (kept?: UnsentText) => appStore.dispatch(keepUnsentText(key, kept));
  const before = unsent?.before ?? saved;
  return {
    text: unsent?.text ?? saved,
    /** What is to be saved; nothing when the text is as it was. */
    unsent,
    write: (text: string) => keep(text === before ? undefined : { text, before }),
    keep,
    forget: () => keep(),
  };
}
