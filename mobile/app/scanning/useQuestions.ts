import { useRef } from 'react';
import { useIsOpen } from '../components/sheets/useIsOpen';
import { ToastService } from '../core/toast/toastService';
import { delay } from '../core/utils/delay';
import { askAboutProduct } from './scanModes';

const TYPING_PAUSE_MS = 1500;

/**
 * Asks the questions about scanned products one after the other, because several barcodes can be in
 * view. `onOpen` is called with true before a question, and with false after the last one.
 */
export function useQuestions(onOpen: (isOpen: boolean) => void) {
  const isScreenOpen = useIsOpen();
  const last = useRef(Promise.resolve());
  const lastKeyAt = useRef(0);

  const ask: typeof askAboutProduct = (question, answers) => {
    onOpen(true);
    const asked = last.current.then(async () => {
      // Otherwise the question would take the keys, and "Enter" would answer it.
      while (Date.now() - lastKeyAt.current < TYPING_PAUSE_MS) await delay(TYPING_PAUSE_MS);
      // The answer came late, and the user is doing something else.
      if (isScreenOpen.current) await askAboutProduct(question, answers);
      else ToastService.showToast(question);
    });
    last.current = asked;
    return asked.then(() => {
      if (last.current === asked) onOpen(false);
    });
  };

  return {
    ask,
    areAnswered: () => last.current,
    /** Called for each key that the user presses. */
    noteKey() {
      lastKeyAt.current = Date.now();
    },
  };
}
