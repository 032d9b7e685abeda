import type { Channel } from 'redux-saga';
import type { ActionPattern } from 'redux-saga/effects';
import { call, take } from 'typed-redux-saga';
import { logError } from '../logging/log';

/**
 * Handles one action after the other. After an error it calls `rescue`, and waits for the next
 * action. Actions that arrive meanwhile are ignored, unless a channel keeps them.
 */
export function* onEach<Action extends { type: string }>(
  types: ActionPattern<Action> | Channel<Action>,
  handle: (action: Action) => unknown,
  rescue?: () => void,
) {
  while (true) {
    const action = yield* take(types as ActionPattern<Action>);
    try {
      yield* call(handle, action);
    } catch (error) {
      logError(error);
      rescue?.();
    }
  }
}
