import { runSaga } from 'redux-saga';
import { call, delay } from 'typed-redux-saga';
import { logError } from '../logging/log';
import { getChannelAddress } from './channel';
import { followSocket, type GeneralWebsocketMessage, RECONNECT_AFTER_MS } from './generalChannel';

export type GeneralChannelListener = (message: GeneralWebsocketMessage) => void;

function* listen(listener: GeneralChannelListener) {
  while (true) {
    try {
      const address = yield* call(() => getChannelAddress('general'));
      yield* call(followSocket, address, listener);
    } catch (error) {
      logError(error);
    }
    yield* delay(RECONNECT_AFTER_MS);
  }
}

/** Hears the general channel on a socket of its own until the answered function is called. */
export function listenToGeneralChannel(listener: GeneralChannelListener) {
  const task = runSaga({}, listen, listener);
  return () => task.cancel();
}
