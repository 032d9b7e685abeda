import { eventChannel } from 'redux-saga';
import { take } from 'typed-redux-saga';
import { appState } from '../../platform/services/appState';

/** Waits until the user comes back to the application. */
export function* untilReturn() {
  const returns = eventChannel<true>(emit =>
    appState.onChange(state => state === 'active' && emit(true)),
  );
  try {
    yield* take(returns);
  } finally {
    returns.close();
  }
}
