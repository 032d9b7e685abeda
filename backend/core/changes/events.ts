import type { WebSocket } from 'ws';
import type { GeneralMessage } from '../../schema/messages.ts';
import { column, onceStored } from '../database/database.ts';
import { today } from '../dates/localDate.ts';
import type { User } from '../graphql/context.ts';
import type { Area } from '../graphql/contract.d.ts';
import {
  countChange,
  countSmallChange,
  latestChangeIn,
  type News,
  newsAfterAbsence,
  newsOf,
  nextNumber,
} from './changes.ts';

/** A connection can break unnoticed, so each side closes it after hearing nothing for a while. */
const SIGN_OF_LIFE = JSON.stringify({ payload_type: 'ping' });
const SIGN_OF_LIFE_EVERY_MS = 4000;
const MOST_UNANSWERED = 8;

/** What a device hasn't read is kept in memory. A message has some hundred bytes. */
const MOST_UNREAD = 100_000;

function keepAlive(user: User, socket: WebSocket) {
  let unanswered = 0;
  const openedOn = today(user);
  socket.on('pong', () => {
    unanswered = 0;
  });
  const heartbeat = setInterval(() => {
    unanswered += 1;
    const isLost = unanswered > MOST_UNANSWERED || socket.bufferedAmount > MOST_UNREAD;
    if (isLost) return socket.terminate();
    // The device connects again, and hears then what a new day has changed.
    if (today(user) !== openedOn) return socket.close();
    socket.ping();
    // Pages in a browser can't see WebSocket pings, so they get a message of their own.
    socket.send(SIGN_OF_LIFE);
  }, SIGN_OF_LIFE_EVERY_MS);
  socket.on('close', () => clearInterval(heartbeat));
}

const socketsByUser = new Map<number, Set<WebSocket>>();

/** Connects a device. Its first message says what has changed while it wasn't connected. */
export function listen(user: User, socket: WebSocket) {
  const { id } = user;
  const sockets = socketsByUser.get(id) ?? new Set();
  socketsByUser.set(id, sockets.add(socket));
  socket.on('close', () => {
    sockets.delete(socket);
    if (sockets.size === 0) socketsByUser.delete(id);
  });
  keepAlive(user, socket);
  socket.send(written({ payload_type: 'news' }, newsAfterAbsence(user)));
}

const written = (message: GeneralMessage, news: News) => JSON.stringify({ ...message, news });

/**
 * Sends a message to all devices of all members, including the one that made the change. Within a
 * transaction, it is sent once everything is stored.
 */
export const announce = (householdId: number, message: GeneralMessage) =>
  onceStored(() => {
    const text = written(message, newsOf(householdId));
    for (const id of column<number>('SELECT id FROM users WHERE householdId = ?', householdId)) {
      for (const socket of socketsByUser.get(id) ?? []) socket.send(text);
    }
  });

const MESSAGES: Record<Area, () => GeneralMessage> = {
  household: () => ({ payload_type: 'news' }),
  pantry: () => ({ payload_type: 'new_recipes', refresh_pantry: true }),
  list: () => ({ payload_type: 'shopping_list', actions: ['update_shopping_list'] }),
  carts: () => ({
    payload_type: 'shopping_cart',
    signature: nextNumber(),
    actions: ['update_all'],
  }),
  plans: () => ({ payload_type: 'plan', actions: ['update_plan'] }),
  recipes: () => ({ payload_type: 'new_recipes', recalculating_recipes: false }),
  collections: () => ({ payload_type: 'news' }),
  stores: () => ({ payload_type: 'news' }),
  products: () => ({ payload_type: 'news' }),
  reviews: () => ({ payload_type: 'news' }),
};

/**
 * Each device that shows something of this area reads it again. Mutations needn't call this: the
 * schema names their areas. It is for what happens by itself, such as imports, read photos and
 * timers, and for what depends on the change. A `message` replaces the usual one of the area.
 */
export function changed(householdId: number, area: Area, message = MESSAGES[area]()) {
  onceStored(() => countChange(householdId, area));
  announce(householdId, message);
}

/**
 * Used if the message contains the whole change, so that devices that receive it needn't read a
 * list again.
 */
export function announceWholeChange(householdId: number, area: Area, message: GeneralMessage) {
  onceStored(() => countSmallChange(householdId, area));
  announce(householdId, message);
}

/**
 * Announces the areas of a finished mutation, except those about which it has sent a message itself
 * since the change with this number.
 */
export function announceAreas(householdId: number, areas: readonly Area[], number: number) {
  for (const area of areas) {
    if (latestChangeIn(householdId, area) <= number) changed(householdId, area);
  }
}

/** Used for a user who moves to another household, since all their cached data are outdated. */
export function everythingChanged(householdId: number) {
  for (const area of Object.keys(MESSAGES) as Area[]) changed(householdId, area);
}
