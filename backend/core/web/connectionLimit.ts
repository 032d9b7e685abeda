import type { Server } from 'node:http';
import { atOnce } from '../limits/atOnce.ts';
import { callerAddress, isOwnMachine, isTrustedProxy, networkOf } from './callerAddress.ts';

/** A browser opens up to seven. An office or a school may share one address. */
const connections = atOnce(500);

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
    const network = networkOf(caller);
    if (!connections.start(network)) return socket.destroy();
    socket.once('close', () => connections.end(network));
  });
}
