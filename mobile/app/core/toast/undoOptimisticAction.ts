import { logError } from '../logging/log';
import { saveUnlessUndone } from '../session/savesInOrder';
import { ToastService } from './toastService';

const UNDO_WINDOW_MS = 2000;

type UndoableAction = {
  text: string;
  button?: string;
  /** Runs after the undo time, unless the user pressed the button. */
  actionCallback: () => unknown;
  /** Shows the result of the action at once. */
  optimisticActionCallback: () => void;
  undoActionCallback: () => void;
};

/** Runs an action after two seconds, in which the user can undo it. */
export function undoOptimisticAction({
  text,
  button = 'Undo',
  actionCallback,
  optimisticActionCallback,
  undoActionCallback,
}: UndoableAction) {
  const act = async () => {
    try {
      await actionCallback();
    } catch (error) {
      logError(error);
    }
  };
  const callOff = saveUnlessUndone([], act, UNDO_WINDOW_MS);

  optimisticActionCallback();
  const undo = () => {
    // The button can still be pressed while its toast slides out, after the action has run.
    if (callOff()) undoActionCallback();
  };
  ToastService.showToastWithAction(text, button, undo, undefined, UNDO_WINDOW_MS);
}
