import { runSaga } from 'redux-saga';
import { call, delay } from 'typed-redux-saga';
import { logError } from '../logging/log';
import { followSocket, type GeneralWebsocketMessage, RECONNECT_AFTER_MS } from './generalChannel';

export type GeneralChannelListener = (message: GeneralWebsocketMessage) => void;

function* listen(listener: GeneralChannelListener) {
  while (true) {
    try {
      yield* call(followSocket, listener);
    } catch (error) {
      logError(error);
    }
    yield* delay(RECONNECT_AFTER_MS);
  }
}

/** Opens an additional socket to the general channel. The returned function closes it. */
export function listenToGeneralChannel(listener: GeneralChannelListener) {
  const task = runSaga({}, listen, listener);
  return () => task.cancel();
}
