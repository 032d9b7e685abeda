import { logError } from '../logging/log';
import { saveUnlessUndone } from '../session/savesInOrder';
import { ToastService } from './toastService';

const UNDO_WINDOW_MS = 2000;

type UndoableAction = {
  text: string;
  button?: string;
  /** The action itself, unless it is undone before. */
  actionCallback: () => unknown;
  /** Shows at once what the action will do. */
  optimisticActionCallback: () => void;
  undoActionCallback: () => void;
};

/** Does something after a moment in which the user can still take it back. */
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
    // A toast that is sliding out can still be pressed.
    if (callOff()) undoActionCallback();
  };
  ToastService.showToastWithAction(text, button, undo, undefined, UNDO_WINDOW_MS);
}
