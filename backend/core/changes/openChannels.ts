import type { WebSocket } from 'ws';
import { onceStored } from '../database/database.ts';

type Channel = { userId: number; session?: string; socket: WebSocket };

const openChannels = new Set<Channel>();

/** Notes who has opened a channel, which closes when their session ends. */
export function noteChannel(channel: Channel) {
  openChannels.add(channel);
  channel.socket.on('close', () => openChannels.delete(channel));
}

const closeWhere = (isMeant: (channel: Channel) => boolean) =>
  onceStored(() => {
    for (const channel of openChannels) if (isMeant(channel)) channel.socket.close();
  });

/** Closes all channels of a user. Devices whose tokens are still valid connect again. */
export const closeChannelsOfUser = (userId: number) =>
  closeWhere(channel => channel.userId === userId);

export const closeChannelsOfSession = (session: string) =>
  closeWhere(channel => channel.session === session);
