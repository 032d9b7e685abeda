import { sendPendingSaves } from '../session/savesInOrder';
import { ToastService } from './toastService';
import { undoOptimisticAction } from './undoOptimisticAction';

function start() {
  const calls: string[] = [];
  const toast = jest.spyOn(ToastService, 'showToastWithAction').mockReset();
  undoOptimisticAction({
    text: 'Removing the purchase',
    actionCallback: () => calls.push('removed'),
    optimisticActionCallback: () => calls.push('hidden'),
    undoActionCallback: () => calls.push('shown again'),
  });
  const [, button, pressUndo, , lifeMs] = toast.mock.calls[0];
  expect(button).toBe('Undo');
  return { calls, pressUndo, lifeMs: lifeMs as number };
}

beforeEach(() => {
  jest.useFakeTimers();
});
afterEach(() => {
  jest.useRealTimers();
});

test('an action that is undone while the toast is shown is never run', () => {
  const { calls, pressUndo, lifeMs } = start();
  jest.advanceTimersByTime(lifeMs - 1);
  pressUndo();
  jest.runAllTimers();
  expect(calls).toEqual(['hidden', 'shown again']);
});

test('the toast closes when the action runs, and a late press does nothing', () => {
  const { calls, pressUndo, lifeMs } = start();
  jest.advanceTimersByTime(lifeMs);
  pressUndo();
  expect(calls).toEqual(['hidden', 'removed']);
});

test('signing out runs the waiting actions at once, and only once', async () => {
  const { calls } = start();
  await sendPendingSaves();
  jest.runAllTimers();
  expect(calls).toEqual(['hidden', 'removed']);
});
