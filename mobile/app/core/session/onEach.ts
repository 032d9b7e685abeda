import { call, take } from 'typed-redux-saga';
import { logError } from '../logging/log';

/** Handles one action after the other. A failure ends its pass only; `rescue` then leads on. */
export function* onEach<Action extends { type: string }>(
  types: string | string[],
  handle: (action: Action) => unknown,
  rescue?: () => void,
) {
  while (true) {
    const action = yield* take<Action>(types);
    try {
      yield* call(handle, action);
    } catch (error) {
      logError(error);
      rescue?.();
    }
  }
}
