import type { WebSocket } from 'ws';
import { all } from './database.ts';

/** What a household's devices are told on the general channel. */
export type GeneralMessage =
  | { payload_type: 'shopping_list'; actions: ['update_shopping_list'] }
  | {
      payload_type: 'shopping_cart';
      cart_id?: string;
      /** Must rise from message to message. */
      signature: number;
      actions: ('update_all' | 'set_loading')[];
      loading?: boolean;
      loading_cart_ids?: string[];
    }
  | { payload_type: 'store_connection'; store_connection_id: string; credentials_status: string }
  | {
      payload_type: 'store_orders_processed';
      store_connection_id: string;
      processed_order_ids: string[];
      still_pending: boolean;
      purchase_ids: string[];
    }
  | {
      payload_type: 'new_recipes';
      refresh_pantry: true;
      /** Only these purchases have changed, and all lists hold what they held before. */
      purchase_ids?: string[];
    }
  /** True when matching recipes to the pantry begins, false when new matches are there. */
  | { payload_type: 'new_recipes'; recalculating_recipes: boolean }
  | { payload_type: 'import_recipe'; recipe_id: string; loading: boolean }
  | { payload_type: 'plan'; actions: ['update_plan'] };

const socketsByUser = new Map<number, Set<WebSocket>>();

export function listen(userId: number, socket: WebSocket) {
  const sockets = socketsByUser.get(userId) ?? new Set();
  socketsByUser.set(userId, sockets.add(socket));
  // The socket closes by itself when a frame can't be read; unheard, the error would end the server.
  socket.on('error', () => {});
  socket.on('close', () => {
    sockets.delete(socket);
    if (sockets.size === 0) socketsByUser.delete(userId);
  });
}

/** Tells every device of every member, the one that made the change included. */
export function announce(householdId: number, message: GeneralMessage) {
  const text = JSON.stringify(message);
  for (const { id } of all<{ id: number }>(
    'SELECT id FROM users WHERE householdId = ?',
    householdId,
  )) {
    for (const socket of socketsByUser.get(id) ?? []) socket.send(text);
  }
}

/** Ends the channels of a user whose tokens no longer count. */
export function hangUp(userId: number) {
  for (const socket of socketsByUser.get(userId) ?? []) socket.close();
}
