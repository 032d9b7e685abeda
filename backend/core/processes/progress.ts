import type { WebSocket } from 'ws';

// For work whose end the user awaits on a screen of its own: each kind of work has a channel that
// sends the result.

export type ProgressChannel = 'receiptprogress' | 'recipeimageimportprogress';

/** Contains the result, a message to show, or the step that begins. */
export type Progress =
  | { success: true; invoice_id: number }
  | { success: true; recipe_id: string }
  | { error: string }
  | { step: string };

const sockets = new Map<string, Set<WebSocket>>();
/** The latest messages that were sent while no device was listening. */
const unheard = new Map<string, Progress>();

const keyOf = (channel: ProgressChannel, userId: number) => `${channel} ${userId}`;

/** Connects a device. If the work has ended before, the device gets its result at once. */
export function listenToProgress(channel: ProgressChannel, userId: number, socket: WebSocket) {
  const key = keyOf(channel, userId);
  const listening = sockets.get(key) ?? new Set();
  sockets.set(key, listening.add(socket));
  // Without a listener, the error of an unreadable frame would end the server.
  socket.on('error', () => {});
  socket.on('close', () => {
    listening.delete(socket);
    if (listening.size === 0) sockets.delete(key);
  });
  const result = unheard.get(key);
  unheard.delete(key);
  if (result) socket.send(JSON.stringify(result));
}

/** Called when the work begins again, because the last result is then outdated. */
export const forgetProgress = (channel: ProgressChannel, userId: number) =>
  unheard.delete(keyOf(channel, userId));

export function tellProgress(channel: ProgressChannel, userId: number, progress: Progress) {
  const key = keyOf(channel, userId);
  const listening = sockets.get(key);
  if (!listening) unheard.set(key, progress);
  for (const socket of listening ?? []) socket.send(JSON.stringify(progress));
}
