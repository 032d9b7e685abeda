import { call, delay, put, take } from 'typed-redux-saga';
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
import { outdateAnswersUnderWay } from '../graphql/shareAnswers';
import { logError } from '../logging/log';
import { duringSession } from '../session/duringSession';
import { getChannelAddress, getWSChannel } from './channel';

export const RECONNECT_AFTER_MS = 3000;
const RETRY_AFTER_FAILURE_MS = 5000;

/** What the back end tells every device of a household, by `payload_type`. */
type Messages = {
  shopping_list: { actions?: string[] };
  shopping_cart: {
    cart_id?: string;
    signature?: number;
    actions?: string[];
    loading?: boolean;
    loading_cart_ids?: string[];
  };
  store_connection: { store_connection_id: string; credentials_status: string };
  store_orders_processed: {
    store_connection_id: string;
    processed_order_ids?: string[];
    still_pending?: boolean;
    purchase_ids?: string[];
  };
  new_recipes: {
    refresh_pantry?: boolean;
    /** Nothing else of the pantry has changed, and all lists hold what they held before. */
    purchase_ids?: string[];
    recalculating_recipes?: boolean;
  };
  import_recipe: { recipe_id: string; loading?: boolean };
  plan: { actions?: string[] };
};

export type GeneralWebsocketMessage<Type extends keyof Messages = keyof Messages> = {
  [Each in Type]: { payload_type: Each } & Messages[Each];
}[Type];

const EVENT_ACTIONS = {
  shopping_list: WEBSOCKET_EVENT_SHOPPING_LIST,
  shopping_cart: WEBSOCKET_EVENT_SHOPPING_CART,
  store_connection: WEBSOCKET_EVENT_STORE_CONNECTION,
  store_orders_processed: WEBSOCKET_EVENT_STORE_ORDERS,
  new_recipes: WEBSOCKET_EVENT_NEW_RECIPES,
  import_recipe: WEBSOCKET_EVENT_IMPORT_RECIPE,
  plan: WEBSOCKET_EVENT_PLAN,
} as const satisfies Record<keyof Messages, string>;

/** The action of a message of this kind, as the flows take it. */
export type WebsocketEvent<Type extends keyof Messages> = {
  type: (typeof EVENT_ACTIONS)[Type];
  payload: GeneralWebsocketMessage<Type>;
};

function* announceMessage(message: GeneralWebsocketMessage) {
  try {
    const type = EVENT_ACTIONS[message.payload_type];
    outdateAnswersUnderWay();
    if (type) yield* put({ type, payload: message });
  } catch (error) {
    logError(error);
  }
}

/** Hands on the messages of one socket, after those given as `first`, until it fails. */
export function* followSocket(
  takeMessage: (message: GeneralWebsocketMessage) => unknown,
  first?: readonly GeneralWebsocketMessage[],
) {
  const address = yield* call(() => getChannelAddress('general'));
  const channel = getWSChannel(address, first);
  try {
    while (true) {
      const message = yield* take(channel);
      if (message.error) return;
      yield* call(takeMessage, message);
    }
  } finally {
    channel.close();
  }
}

/** The back end repeats nothing: who was away asks for everything that may have changed. */
const MISSED_MEANWHILE: readonly GeneralWebsocketMessage[] = [
  { payload_type: 'new_recipes', refresh_pantry: true },
  { payload_type: 'new_recipes', recalculating_recipes: false },
  { payload_type: 'shopping_list', actions: ['update_shopping_list'] },
  { payload_type: 'shopping_cart', actions: ['update_all'] },
  { payload_type: 'plan', actions: ['update_plan'] },
];

function* stayConnected() {
  let missed: typeof MISSED_MEANWHILE = [];
  while (true) {
    try {
      yield* call(followSocket, announceMessage, missed);
      missed = MISSED_MEANWHILE;
      yield* put({ type: WEBSOCKET_ERROR });
      yield* delay(RECONNECT_AFTER_MS);
    } catch (error) {
      logError(error);
      yield* delay(RETRY_AFTER_FAILURE_MS);
    }
  }
}

export function* connectToWebsocketFlow() {
  yield* duringSession(stayConnected);
}

export function* rootWebsockets() {
  yield* connectToWebsocketFlow();
}
