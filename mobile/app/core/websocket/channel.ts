import type { ProgressChannel } from 'backend/schema/messages';
import { buffers, eventChannel } from 'redux-saga';
import { appState } from '../../platform/services/appState';
import { settings } from '../../platform/settings/settings';
import { logError } from '../logging/log';
import { getToken } from '../storage/sessionToken';

const CHECK_EVERY_MS = 3000;
/**
 * The back end sends a message at least every 4 seconds. Opening a socket counts as silence, too:
 * on a slow line it takes several seconds.
 */
const LONGEST_SILENCE_MS = 10_000;
const SIGN_OF_LIFE = 'ping';
/** The error of a socket that was found silent when the user returned to the application. */
export const SILENT_AFTER_RETURN = 'The back end fell silent';

type ChannelName = 'general' | ProgressChannel;

// Uses the secure protocol, unless the back end itself has none.
const getWsProtocol = () => (settings.apiLocation.startsWith('http://') ? 'ws://' : 'wss://');

/**
 * The address contains the session token, so it must not be logged. Throws while nobody is signed
 * in.
 */
export async function getChannelAddress(name: ChannelName) {
  const token = await getToken();
  if (!token) throw new Error(`The channel "${name}" was asked for without a session`);
  const host = settings.apiLocation.replace(/^https?:\/\//, '').replace('/graphql', '');
  return `${getWsProtocol()}${host}/ws/${name}/${token}/`;
}

/** A lost connection is also delivered as a message, with the field `error`. */
type Failable<Message> = Message & { error?: unknown };

/**
 * Opens a socket and passes on its messages. It sends an error when the socket doesn't open in
 * time, is closed, or stays silent for too long: after the device slept or changed its network, the
 * platform may not report this. Closing the channel closes the socket.
 */
export const getWSChannel = <Message extends object>(address: string) =>
  eventChannel<Failable<Message>>(emit => {
    const fail = (error: unknown) => emit({ error } as Failable<Message>);
    const socket = new WebSocket(address);
    let heardAt = Date.now();
    socket.onmessage = ({ data }) => {
      heardAt = Date.now();
      try {
        const message = JSON.parse(data);
        if (message.payload_type !== SIGN_OF_LIFE) emit(message);
      } catch (error) {
        logError(error);
      }
    };
    socket.onclose = fail;
    socket.onerror = fail;
    const isSilent = () => Date.now() - heardAt > LONGEST_SILENCE_MS;
    const hasEnded = () => socket.readyState > WebSocket.OPEN;
    const watchdog = setInterval(() => {
      if (isSilent() || hasEnded()) fail('Force closing the socket');
    }, CHECK_EVERY_MS);
    // Timers stop while the window is hidden, so this checks again when it becomes visible.
    const stopWatchingWindow = appState.onChange(state => {
      if (state === 'active' && isSilent()) fail(SILENT_AFTER_RETURN);
    });

    return () => {
      clearInterval(watchdog);
      stopWatchingWindow();
      socket.onmessage = null;
      socket.onclose = null;
      socket.onerror = null;
      socket.close();
    };
  }, buffers.expanding());
