import type { GeneralMessage } from 'backend/schema/messages';
import { call, delay, put, race, take } from 'typed-redux-saga';
import { signedInMark } from '../../platform/storage/signedInMark';
import {
  WEBSOCKET_ERROR,
  WEBSOCKET_EVENT_IMPORT_RECIPE,
  WEBSOCKET_EVENT_NEW_RECIPES,
  WEBSOCKET_EVENT_PLAN,
  WEBSOCKET_EVENT_SHOPPING_CART,
  WEBSOCKET_EVENT_SHOPPING_LIST,
  WEBSOCKET_EVENT_STORE_CONNECTION,
  WEBSOCKET_EVENT_STORE_ORDERS,
} from '../actions/actionTypes';
import {
  giveUpStuckChanges,
  type News,
  receiveNews,
  resendStuckQueries,
  sendChanges,
} from '../data/connection';
import { refetchQuerySilent } from '../data/read';
import { logError } from '../logging/log';
import { untilReturn } from '../session/untilReturn';
import { duringSession } from '../store/duringSession';
import { USER_QUERY } from '../user/userCatalog';
import { getChannelAddress, getWSChannel, SILENT_AFTER_RETURN } from './channel';

export const RECONNECT_AFTER_MS = 3000;
const RETRY_AFTER_FAILURE_MS = 5000;
/** On a slow line, the user sees what others have changed before all of their own changes are sent. */
const SENDING_FIRST_MS = 3000;

type MessageType = GeneralMessage['payload_type'];

export type GeneralWebsocketMessage<Type extends MessageType = MessageType> = Extract<
  GeneralMessage,
  { payload_type: Type }
> & { news?: News };

const EVENT_ACTIONS = {
  shopping_list: WEBSOCKET_EVENT_SHOPPING_LIST,
  shopping_cart: WEBSOCKET_EVENT_SHOPPING_CART,
  store_connection: WEBSOCKET_EVENT_STORE_CONNECTION,
  store_orders_processed: WEBSOCKET_EVENT_STORE_ORDERS,
  new_recipes: WEBSOCKET_EVENT_NEW_RECIPES,
  import_recipe: WEBSOCKET_EVENT_IMPORT_RECIPE,
  plan: WEBSOCKET_EVENT_PLAN,
} as const satisfies Partial<Record<MessageType, string>>;

type EventType = keyof typeof EVENT_ACTIONS;

/** The action that is dispatched for a message of this type. */
export type WebsocketEvent<Type extends EventType> = {
  type: (typeof EVENT_ACTIONS)[Type];
  payload: GeneralWebsocketMessage<Type>;
};

/**
 * The back end doesn't repeat messages that the device has missed. It only tells which areas have
 * changed, and each is handled as if this message had arrived.
 */
const MESSAGE_OF_AREA: Readonly<Record<string, GeneralWebsocketMessage<EventType>>> = {
  pantry: { payload_type: 'new_recipes', refresh_pantry: true },
  recipes: { payload_type: 'new_recipes', recalculating_recipes: false },
  list: { payload_type: 'shopping_list', actions: ['update_shopping_list'] },
  carts: { payload_type: 'shopping_cart', actions: ['update_all'] },
  plans: { payload_type: 'plan', actions: ['update_plan'] },
};

function* announceMessage(message: GeneralWebsocketMessage) {
  try {
    const changedAreas = message.news ? receiveNews(message.news) : [];
    const messages =
      message.payload_type === 'news' ? changedAreas.map(area => MESSAGE_OF_AREA[area]) : [message];
    for (const payload of messages) {
      const type = payload && EVENT_ACTIONS[payload.payload_type];
      if (type) yield* put({ type, payload });
    }
  } catch (error) {
    logError(error);
  }
}

/** Passes on the messages of one socket until its connection fails, and returns the error. */
export function* followSocket(takeMessage: (message: GeneralWebsocketMessage) => unknown) {
  const address = yield* call(() => getChannelAddress('general'));
  const channel = getWSChannel<GeneralWebsocketMessage>(address);
  try {
    while (true) {
      const message = yield* take(channel);
      if (message.error) return message.error;
      yield* call(takeMessage, message);
    }
  } finally {
    channel.close();
  }
}

/**
 * The back end refuses the channel of a session that has ended, as by a new password, but a socket
 * can't tell why it was refused. The answer to any request can, and then signs the user out.
 */
function askWhetherSessionHasEnded(failedAttempts: number) {
  // A tab of the browser in which the user has signed out restarts by itself.
  if (signedInMark.isMissing()) return;
  // Ever less often, because the back end may be away for long: after 1, 2, 4, 8 … attempts.
  if (Number.isInteger(Math.log2(failedAttempts))) refetchQuerySilent(USER_QUERY);
}

function* stayConnected() {
  let wasConnectionLost = false;
  /** To connect again, in a row. */
  let failedAttempts = 0;
  function* takeMessage(message: GeneralWebsocketMessage) {
    if (wasConnectionLost) {
      resendStuckQueries();
      giveUpStuckChanges();
      // The news reads lists again. Without these changes, rows that they keep would vanish for a moment.
      yield* race([call(sendChanges), delay(SENDING_FIRST_MS)]);
    }
    wasConnectionLost = false;
    yield* call(announceMessage, message);
  }
  while (true) {
    try {
      const error = yield* call(followSocket, takeMessage);
      failedAttempts = wasConnectionLost ? failedAttempts + 1 : 0;
      if (failedAttempts > 0) askWhetherSessionHasEnded(failedAttempts);
      wasConnectionLost = true;
      yield* put({ type: WEBSOCKET_ERROR });
      // Whoever returns to the application shouldn't wait for the next attempt.
      if (error !== SILENT_AFTER_RETURN) {
        yield* race([delay(RECONNECT_AFTER_MS), call(untilReturn)]);
      }
    } catch (error) {
      logError(error);
      yield* delay(RETRY_AFTER_FAILURE_MS);
    }
  }
}

export function* rootWebsockets() {
  yield* duringSession(stayConnected);
}
