import { logError } from '../logging/log';
import { saveBeforeLogOut } from '../session/pendingSaves';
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
  let isWaiting = true;

  const stopWaiting = () => {
    isWaiting = false;
    clearTimeout(timer);
    forgetSave();
  };
  const act = async () => {
    stopWaiting();
    try {
      await actionCallback();
    } catch (error) {
      logError(error);
    }
  };
  const timer = setTimeout(act, UNDO_WINDOW_MS);
  const forgetSave = saveBeforeLogOut(act);

  optimisticActionCallback();
  const undo = () => {
    // A toast that is sliding out can still be pressed.
    if (!isWaiting) return;
    stopWaiting();
    undoActionCallback();
  };
  ToastService.showToastWithAction(text, button, undo, undefined, UNDO_WINDOW_MS);
}
