import type { IncomingMessage, Server, ServerResponse } from 'node:http';
import type { Socket } from 'node:net';
import { callerAddress, isOwnMachine, isTrustedProxy } from '../limits/callerAddress.ts';
import { networkConcurrencyLimit } from '../limits/networkConcurrencyLimit.ts';

/** A browser opens up to seven. An office or a school may share one address. */
const connections = networkConcurrencyLimit(500);

/**
 * People read on while nothing is sent, but nobody needs minutes for the next part of an answer.
 */
const IDLE_MS = 300_000;

/**
 * Closes connections beyond the limit of each network. Behind a proxy, all connections are the
 * proxy's, which has limits of its own.
 */
export function limitConnections(server: Server) {
  server.timeout = IDLE_MS;
  server.on('connection', socket => {
    const caller = callerAddress({ socket, headers: {} });
    if (isTrustedProxy(caller) || isOwnMachine(caller)) return;
    const end = connections.start({ user: null, callerAddress: caller });
    if (!end) return socket.destroy();
    socket.once('close', end);
  });
}

/** Browsers, phones and proxies wait for each answer before they use the connection again. */
const MOST_UNANSWERED = 10;

const unanswered = new WeakMap<Socket, number>();

/**
 * Returns whether a request may be answered. Thousands can be sent on one connection without
 * waiting for answers, which would all be kept in memory. Such a connection is closed.
 */
export function mayAnswer({ socket }: IncomingMessage, response: ServerResponse) {
  // What has arrived together with the last request is still read after the connection was closed.
  if (socket.destroyed) return false;
  const count = (unanswered.get(socket) ?? 0) + 1;
  unanswered.set(socket, count);
  response.once('finish', () => unanswered.set(socket, (unanswered.get(socket) ?? 0) - 1));
  if (count > MOST_UNANSWERED) socket.destroy();
  return count <= MOST_UNANSWERED;
}
