import type { User } from '../core/context.ts';
import { addRow, all, changeRow, one, run, transaction } from '../core/database.ts';
import { notFound } from '../core/errors.ts';
import { changed } from '../core/events.ts';
import { rowLoader } from '../core/loaders.ts';
import { onMemberMove } from '../core/memberMoves.ts';
import type { StoreConnection } from './tables.ts';

export const connectionById = rowLoader<StoreConnection>('storeConnections');

/** Those of the household, but for what a housemate keeps to themselves. */
export const connectionsSeenBy = ({ id, householdId }: User) =>
  all<StoreConnection>(
    `SELECT * FROM storeConnections WHERE householdId = ? AND (userId = ? OR visibilityPreference)
     ORDER BY id`,
    householdId,
    id,
  );

/** Only who signed in at the retailer may change anything about it. */
export const ownConnection = (user: User, id: unknown): StoreConnection =>
  one<StoreConnection>(
    'SELECT * FROM storeConnections WHERE id = ? AND userId = ?',
    Number(id),
    user.id,
  ) ?? notFound('Store connection');

export const connectionTo = (user: User, storeId: unknown) =>
  one<StoreConnection>(
    'SELECT * FROM storeConnections WHERE userId = ? AND storeId = ?',
    user.id,
    Number(storeId),
  );

export const addConnection = (user: User, storeId: number, details: Partial<StoreConnection>) =>
  addRow('storeConnections', {
    householdId: user.householdId,
    userId: user.id,
    storeId,
    credentialsStatus: 'Checking',
    connectionCreated: new Date().toISOString(),
    ...details,
  });

/** Tells the household only of a real change. A status that belongs to one device is also kept for it. */
export function setCredentialsStatus(
  connection: StoreConnection,
  credentialsStatus: string,
  deviceUuid?: string | null,
) {
  transaction(() => {
    changeRow('storeConnections', connection.id, { credentialsStatus });
    if (!deviceUuid) return;
    run(
      `INSERT INTO connectedDevices (connectionId, deviceUuid, credentialsStatus) VALUES (?, ?, ?)
       ON CONFLICT DO UPDATE SET credentialsStatus = excluded.credentialsStatus`,
      connection.id,
      deviceUuid,
      credentialsStatus,
    );
  });
  if (connection.credentialsStatus === credentialsStatus) return;
  changed(connection.householdId, 'stores', {
    payload_type: 'store_connection',
    store_connection_id: String(connection.id),
    credentials_status: credentialsStatus,
  });
}

/** Who signed in on a retailer's own page did so on one device; a name and a password serve them all. */
export function statusOnDevice(connection: StoreConnection, deviceUuid?: string | null) {
  if (!connection.nativeWebviewConnected) return connection.credentialsStatus;
  const known = one<{ credentialsStatus: string }>(
    'SELECT credentialsStatus FROM connectedDevices WHERE connectionId = ? AND deviceUuid = ?',
    connection.id,
    deviceUuid ?? null,
  );
  return known?.credentialsStatus ?? 'Not Connected';
}

export const disconnectDevice = (connection: StoreConnection, deviceUuid: string) =>
  run(
    'DELETE FROM connectedDevices WHERE connectionId = ? AND deviceUuid = ?',
    connection.id,
    deviceUuid,
  );

export function deleteConnection({ id, householdId }: StoreConnection) {
  run('DELETE FROM storeConnections WHERE id = ?', id);
  changed(householdId, 'stores');
}

onMemberMove(({ userId, to }) => {
  run('UPDATE storeConnections SET householdId = ? WHERE userId = ?', to, userId);
});
