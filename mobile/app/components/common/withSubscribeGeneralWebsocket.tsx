import { useCallback, useEffect, useRef } from 'react';
import {
  type GeneralChannelListener,
  listenToGeneralChannel,
} from '../../core/websocket/listenToGeneralChannel';
import { withHook } from '../../core/withHook';

function useGeneralWebsocket() {
  const stopListening = useRef<() => void>(undefined);
  useEffect(() => () => stopListening.current?.(), []);

  /** After this call the listener receives every message until the user leaves the screen. */
  const startListeningForUpdates = useCallback((listener: GeneralChannelListener) => {
    stopListening.current?.();
    stopListening.current = listenToGeneralChannel(listener);
  }, []);
  return { startListeningForUpdates };
}
export type WithSubscribeGeneralWebsocket = ReturnType<typeof useGeneralWebsocket>;
export const withSubscribeGeneralWebsocket = withHook(useGeneralWebsocket);
