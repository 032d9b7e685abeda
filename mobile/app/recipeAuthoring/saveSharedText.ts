import { alert } from '../platform/alert';
import { isSameText, mergeTexts } from './mergeTexts';
import type { UnsentText } from './unsentTexts';

type SharedText = {
  unsent: UnsentText;
  /** What is saved now: somebody else may have written in the meantime. */
  theirs: string;
  send: (text: string) => Promise<unknown>;
  keep: (unsent: UnsentText) => void;
};

/**
 * Saves a text that others can change, too. When they have, the changes of both are shown instead, and
 * nothing is saved before the user has seen them. Returns whether the text was saved.
 */
export async function saveSharedText({ unsent, theirs, send, keep }: SharedText) {
  const { text, before } = unsent;
  // An earlier attempt may have arrived, and only its answer was lost.
  if (isSameText(theirs, text)) return true;
  if (isSameText(theirs, before)) {
    await send(text);
    return true;
  }
  keep({ text: mergeTexts(text, before, theirs), before: theirs });
  alert(
    '',
    'Somebody else has changed this, too. Their changes were added to yours: please check.',
  );
  return false;
}
