import type { WebSocket } from 'ws';

// Work that somebody waits for on a screen of its own: each kind has a channel that tells how it ended.

export type ProgressChannel = 'receiptprogress' | 'recipeimageimportprogress';

/** Either what was made, or the text to show. */
export type Progress =
  { success: true; invoice_id: number } | { success: true; recipe_id: string } | { error: string };

const sockets = new Map<string, Set<WebSocket>>();
const unheard = new Map<string, Progress>();

const keyOf = (channel: ProgressChannel, userId: number) => `${channel} ${userId}`;

/** The work may be done before its channel is open: then the result waits for it. */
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

/** Work that begins anew makes the last result worthless. */
export const forgetProgress = (channel: ProgressChannel, userId: number) =>
  unheard.delete(keyOf(channel, userId));

export function tellProgress(channel: ProgressChannel, userId: number, progress: Progress) {
  const key = keyOf(channel, userId);
  const listening = sockets.get(key);
  if (!listening) unheard.set(key, progress);
  for (const socket of listening ?? []) socket.send(JSON.stringify(progress));
}
