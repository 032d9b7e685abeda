import type { Server } from 'node:http';
import { networkConcurrencyLimit } from '../limits/networkConcurrencyLimit.ts';
import { callerAddress, isOwnMachine, isTrustedProxy } from './callerAddress.ts';

/** A browser opens up to seven. An office or a school may share one address. */
const connections = networkConcurrencyLimit(500);

/** People read on while nothing is sent, but nobody needs minutes for the next part of an answer. */
const IDLE_MS = 300_000;

/**
 * Closes connections beyond the limit of each network. Behind a proxy, all connections are the proxy's,
 * which has limits of its own.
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
