import { type ComponentType, useCallback, useEffect, useRef } from 'react';
import {
  type GeneralChannelListener,
  listenToGeneralChannel,
} from '../../core/websocket/listenToGeneralChannel';

export type WithSubscribeGeneralWebsocket = {
  /** From here on the listener hears every message, until the screen is left. */
  startListeningForUpdates: (listener: GeneralChannelListener) => void;
};

export function withSubscribeGeneralWebsocket<Props extends WithSubscribeGeneralWebsocket>(
  Screen: ComponentType<Props>,
) {
  return function GeneralWebsocket(props: Omit<Props, keyof WithSubscribeGeneralWebsocket>) {
    const stopListening = useRef<() => void>(undefined);
    const startListeningForUpdates = useCallback((listener: GeneralChannelListener) => {
      stopListening.current?.();
      stopListening.current = listenToGeneralChannel(listener);
    }, []);
    useEffect(() => () => stopListening.current?.(), []);

    return <Screen {...(props as Props)} startListeningForUpdates={startListeningForUpdates} />;
  };
}
