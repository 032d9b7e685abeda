import type { WebSocket } from 'ws';
import type { ProgressChannel, ProgressMessages } from '../../schema/messages.ts';

const sockets = new Map<string, Set<WebSocket>>();
/** The latest messages that were sent while no device was listening. */
const undelivered = new Map<string, ProgressMessages[ProgressChannel]>();

const keyOf = (channel: ProgressChannel, userId: number) => `${channel} ${userId}`;

/** Connects a device. If the work has ended before, the device gets its result at once. */
export function listenToProgress(channel: ProgressChannel, userId: number, socket: WebSocket) {
  const key = keyOf(channel, userId);
  const listening = sockets.get(key) ?? new Set();
  sockets.set(key, listening.add(socket));
  socket.on('close', () => {
    listening.delete(socket);
    if (listening.size === 0) sockets.delete(key);
  });
  const result = undelivered.get(key);
  undelivered.delete(key);
  if (result) socket.send(JSON.stringify(result));
}

/** Called when the work begins again, because the last result is then outdated. */
export const forgetProgress = (channel: ProgressChannel, userId: number) =>
  undelivered.delete(keyOf(channel, userId));

export function publishProgress<Channel extends ProgressChannel>(
  channel: Channel,
  userId: number,
  progress: ProgressMessages[Channel],
) {
  const key = keyOf(channel, userId);
  const listening = sockets.get(key);
  if (!listening) undelivered.set(key, progress);
  for (const socket of listening ?? []) socket.send(JSON.stringify(progress));
}
