import type { ProgressChannel, ProgressMessages } from 'backend/schema/messages';
import { useEffect, useState } from 'react';
import { logError } from '../../core/logging/log';
import { getChannelAddress } from '../../core/websocket/channel';
import { useLatestCallback } from '../hooks/useLatestCallback';

const CHECK_EVERY_MS = 3000;

/**
 * Receives messages about work that the back end does for the open screen. It reconnects a
 * lost channel, and closes it when the user leaves the screen. Returns how often it has
 * found the channel closed.
 */
export function useProgress<Channel extends ProgressChannel>(
  name: Channel,
  onMessage: (message: ProgressMessages[Channel]) => void,
  isStarted = true,
) {
  const hear = useLatestCallback(onMessage);
  const [lostConnections, setLostConnections] = useState(0);
  useEffect(() => {
    if (!isStarted) return;
    let socket: WebSocket | undefined;
    let isLeft = false;

    async function connect() {
      socket?.close();
      try {
        const address = await getChannelAddress(name);
        if (isLeft) return;
        socket = new WebSocket(address);
      } catch {
        // The socket's own error isn't logged: it contains the address, and that contains the
        // session token.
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
    const check = setInterval(() => {
      if (socket?.readyState === WebSocket.OPEN) return;
      setLostConnections(count => count + 1);
      connect();
    }, CHECK_EVERY_MS);
    return () => {
      isLeft = true;
      clearInterval(check);
      socket?.close();
    };
  }, [name, hear, isStarted]);
  return lostConnections;
}
