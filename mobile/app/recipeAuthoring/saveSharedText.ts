import { alert } from '../platform/controls/alert';
import { isSameText, mergeTexts } from './mergeTexts';
import type { UnsentText } from './unsentTexts';

type SharedText = {
  unsent: UnsentText;
  /** The text that is saved at present. It may contain changes by other people. */
  theirs: string;
  send: (text: string) => Promise<unknown>;
  /**
   * Asks whether an earlier attempt has succeeded, if the back end changes the form of such texts.
   */
  wasSaved?: () => Promise<boolean>;
  keep: (unsent: UnsentText) => void;
};

/**
 * Saves a text that other people can edit too. If they have changed it, the user first sees a text
 * with the changes of both, and nothing is saved yet. Returns whether the text was saved.
 */
export async function saveSharedText({ unsent, theirs, send, wasSaved, keep }: SharedText) {
  const { text, before } = unsent;
  // An earlier attempt may have succeeded, although its answer got lost.
  if (isSameText(theirs, text)) return true;
  if (isSameText(theirs, before)) {
    await send(text);
    return true;
  }
  if (await wasSaved?.()) return true;
  keep({ text: mergeTexts(text, before, theirs), before: theirs });
  alert(
    '',
    'Somebody else has changed this, too. Their changes were added to yours: please check.',
  );
  return false;
}
