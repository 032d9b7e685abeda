import { buffers, eventChannel } from 'redux-saga';
import { settings } from '../../platform/settings';
import { logError } from '../logging/log';
import { getToken } from '../storage/sessionToken';

const CHECK_EVERY_MS = 3000;

type ChannelName = 'general' | 'receiptprogress' | 'recipeimageimportprogress';

// The secure scheme, except beside a back end that has none either.
const getWsProtocol = () => (settings.apiLocation.startsWith('http://') ? 'ws://' : 'wss://');

/** Holds the session token: it belongs in no log. Fails while nobody is signed in. */
export async function getChannelAddress(name: ChannelName) {
  const token = await getToken();
  if (!token) throw new Error(`The channel "${name}" was asked for without a session`);
  const host = settings.apiLocation.replace(/^https?:\/\//, '').replace('/graphql', '');
  return `${getWsProtocol()}${host}/ws/${name}/${token}/`;
}

/** A failed connection arrives as a message too: one with `error`. */
type Failable<Message> = Message & { error?: unknown };

/**
 * Opens one socket and hands on its messages. A socket that doesn't open in time, or that is found
 * closed, counts as failed even before the platform says so. Closing the channel closes the socket.
 */
export const getWSChannel = <Message extends object>(address: string) =>
  eventChannel<Failable<Message>>(emit => {
    const fail = (error: unknown) => emit({ error } as Failable<Message>);
    const socket = new WebSocket(address);
    socket.onmessage = ({ data }) => {
      try {
        emit(JSON.parse(data));
      } catch (error) {
        logError(error);
      }
    };
    socket.onclose = fail;
    socket.onerror = fail;
    const watchdog = setInterval(() => {
      if (socket.readyState !== WebSocket.OPEN) fail('Force closing the socket');
    }, CHECK_EVERY_MS);

    return () => {
      clearInterval(watchdog);
      socket.onmessage = null;
      socket.onclose = null;
      socket.onerror = null;
      socket.close();
    };
  }, buffers.expanding());
