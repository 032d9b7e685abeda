import { useEffect } from 'react';
import { logError } from '../../core/logging/log';
import { type ChannelName, getChannelAddress } from '../../core/websocket/channel';
import { useLatestCallback } from './useLatestCallback';

const CHECK_EVERY_MS = 3000;

/**
 * Follows work that the back end does for the open screen. A channel that isn't open is replaced; leaving the
 * screen closes it.
 */
export function useProgress<Message extends object>(
  name: ChannelName,
  onMessage: (message: Message) => void,
  isStarted = true,
) {
  const hear = useLatestCallback(onMessage);
  useEffect(() => {
    if (!isStarted) return;
    let socket: WebSocket | undefined;
    let isLeft = false;

    async function connect() {
      if (socket?.readyState === WebSocket.OPEN) return;
      socket?.close();
      try {
        const address = await getChannelAddress(name);
        if (isLeft) return;
        socket = new WebSocket(address);
      } catch {
        // The error of a socket names its address, and that holds the session's token.
        logError(new Error(`The channel "${name}" can't be opened`));
        return;
      }
      socket.onmessage = ({ data }) => {
        try {
          hear(JSON.parse(data));
        } catch (error) {
          logError(error);
        }
      };
    }

    connect();
    const check = setInterval(connect, CHECK_EVERY_MS);
    return () => {
      isLeft = true;
      clearInterval(check);
      socket?.close();
    };
  }, [name, hear, isStarted]);
}
