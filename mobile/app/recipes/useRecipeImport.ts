import { ANSWERS } from 'backend/schema/answers';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { useIsOpen } from '../components/sheets/useIsOpen';
import { request } from '../core/data/send';
import { logError } from '../core/logging/log';
import { completeOnce } from '../core/onboarding/onboardingProgress';
import { Refusal, showFailure } from '../core/toast/failures';
import { addressIn } from '../core/utils/webAddress';
import { readCopiedText } from '../platform/otherApps/clipboard';
import { appState } from '../platform/services/appState';
import { IMPORT_RECIPE_MUTATION, type ImportedRecipe } from './catalog/recipeChangesCatalog';

const E_MAIL = /^[^/]+@/;

/**
 * Accepts an address such as "example.com", without "https://". Blanks at its ends are ignored,
 * because copied addresses often have them.
 */
export const looksLikeAddress = (text: string) =>
  !/\s/.test(text.trim()) && text.trim().slice(1, -1).includes('.') && !E_MAIL.test(text.trim());

/** People also paste the whole message that contained the link. */
const typedAddress = (text: string) => (looksLikeAddress(text) ? text.trim() : addressIn(text));

/**
 * Other refusals have nothing to do with the page: the household may have no room for more recipes.
 */
const ABOUT_PAGE: readonly string[] = [
  ANSWERS.noWebAddress,
  ANSWERS.unreadablePage,
  ANSWERS.noRecipeOnPage,
];

type State = 'editing' | 'pasted' | 'invalid' | 'loading' | 'failed';

type Props = {
  url?: string;
  ignoreClipboard?: boolean;
  onImported: (recipe: ImportedRecipe, created: boolean) => void;
};

/** Holds the address in the field and the state of its import. */
export function useRecipeImport({ url: givenUrl = '', ignoreClipboard, onImported }: Props) {
  const [url, setUrl] = useState(givenUrl);
  const [state, setState] = useState<State>('editing');
  const isCancelled = useRef(false);
  const isOpen = useIsOpen();

  const change = (typed: string) => {
    setUrl(typed);
    setState('editing');
  };

  const takeCopied = useEffectEvent((copied: string) => {
    if (state === 'loading' || !looksLikeAddress(copied)) return;
    setUrl(copied);
    setState('pasted');
  });
  useEffect(() => {
    if (ignoreClipboard) return;
    const paste = () =>
      readCopiedText().then(takeCopied, () => {
        // Without permission to read the clipboard, the user types the address.
      });
    paste();
    let last = appState.current();
    return appState.onChange(now => {
      // On iPhones, the question whether it may paste makes the application inactive for a moment.
      // It would be asked again and again.
      if (now === 'active' && last === 'background') paste();
      last = now;
    });
  }, [ignoreClipboard]);

  /** The user may cancel or leave before the page has been read. */
  const isAwaited = () => isOpen.current && !isCancelled.current;

  const submit = async () => {
    if (state === 'loading') return;
    const sourceUrl = typedAddress(url);
    if (!sourceUrl) {
      setState('invalid');
      return;
    }
    Keyboard.dismiss();
    setState('loading');
    try {
      const answer = await request(IMPORT_RECIPE_MUTATION, { sourceUrl });
      if (!isAwaited()) return;
      const { success, recipe, created, message } = answer ?? {};
      if (!success || !recipe) {
        if (message && !ABOUT_PAGE.includes(message)) throw new Refusal(message);
        setState('failed');
        return;
      }
      // The recipe was imported, even if this step can't be recorded.
      await completeOnce('IMPORT_YOUR_RECIPES').catch(logError);
      if (isAwaited()) onImported(recipe, !!created);
    } catch (error) {
      if (!isAwaited()) {
        logError(error);
        return;
      }
      // Another try may succeed, so the address stays in the field.
      showFailure(error);
      setState('editing');
    }
  };

  const cancel = () => {
    isCancelled.current = true;
  };

  return { url, state, change, submit, cancel };
}
