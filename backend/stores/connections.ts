import { changed } from '../core/changes/events.ts';
import { onMemberMove } from '../core/changes/memberMoves.ts';
import {
  addRow,
  all,
  changeRow,
  one,
  run,
  scalar,
  transaction,
} from '../core/database/database.ts';
import { visibleRowLoader } from '../core/database/loaders.ts';
import { sql } from '../core/database/sql.ts';
import { DAY_MS, HOUR_MS } from '../core/dates/durations.ts';
import type { User } from '../core/graphql/context.ts';
import { notFound } from '../core/refusals/errors.ts';
import { now } from '../messages/clock.ts';
import { queueMessage } from '../messages/queue.ts';
import type { StoreConnection } from './tables.ts';

/** A member who leaves takes their connections along, while the invoices stay. */
export const connectionById = visibleRowLoader<StoreConnection>(
  'storeConnections',
  householdId => sql`householdId = ${householdId}`,
);

/** Returns the household's connections without those that other members have hidden. */
export const connectionsSeenBy = ({ id, householdId }: User) =>
  all<StoreConnection>`
    SELECT * FROM storeConnections
    WHERE householdId = ${householdId} AND (userId = ${id} OR visibilityPreference) ORDER BY id`;

/**
 * All members manage the household's connections together. A session on a retailer's own page is an
 * exception, because it only exists on the devices of the member who signed in.
 */
export const isManagedBy = ({ id }: User, { userId, nativeWebviewConnected }: StoreConnection) =>
  userId === id || !nativeWebviewConnected;

export const managedConnection = (user: User, id: unknown): StoreConnection =>
  connectionsSeenBy(user).find(
    connection => connection.id === Number(id) && isManagedBy(user, connection),
  ) ?? notFound('Store connection');

export const connectionTo = (user: User, storeId: unknown) =>
  one<StoreConnection>`
    SELECT * FROM storeConnections WHERE userId = ${user.id} AND storeId = ${Number(storeId)}`;

export const addConnection = (user: User, storeId: number, details: Partial<StoreConnection>) =>
  addRow('storeConnections', {
    householdId: user.householdId,
    userId: user.id,
    storeId,
    credentialsStatus: 'Checking',
    connectionCreated: new Date().toISOString(),
    ...details,
  });

/**
 * Whether somebody has to sign in again. The session on a retailer's own page may work
 * again by itself after a captcha or an error, but a name and a password are only tried
 * when they are entered.
 */
export const needsSignIn = ({
  credentialsStatus,
  nativeWebviewConnected,
}: Pick<StoreConnection, 'credentialsStatus' | 'nativeWebviewConnected'>) =>
  credentialsStatus === 'Invalid' ||
  (!nativeWebviewConnected && ['Captcha Error', 'Exception'].includes(credentialsStatus));

const WEEK_MS = 7 * DAY_MS;

/**
 * Tells the owner that a store asks for a new sign-in, if that is still so in an hour: most do it
 * at once. Some stores end every session after a day, so this happens once a week at most.
 */
function askForSignIn({ id, userId }: StoreConnection) {
  const week = Math.floor(now() / WEEK_MS);
  for (const kind of ['STORE_CONNECTION_CREDENTIALS', 'STORE_SIGN_IN_MAIL'] as const) {
    queueMessage(userId, kind, `${id} ${week}`, now() + HOUR_MS);
  }
}

/**
 * Tells the household only if the status has really changed. The status of a single device is also
 * stored for it.
 */
export function setCredentialsStatus(
  connection: StoreConnection,
  credentialsStatus: string,
  deviceUuid?: string | null,
) {
  const known = [connection.credentialsStatus, statusOnDevice(connection, deviceUuid)];
  transaction(() => {
    changeRow('storeConnections', connection.id, { credentialsStatus });
    if (deviceUuid) setStatusOnDevice(connection, deviceUuid, credentialsStatus);
  });
  if (known.every(status => status === credentialsStatus)) return;
  if (needsSignIn({ ...connection, credentialsStatus })) askForSignIn(connection);
  changed(connection.householdId, 'stores', {
    payload_type: 'store_connection',
    store_connection_id: String(connection.id),
    credentials_status: credentialsStatus,
  });
}

const setStatusOnDevice = ({ id }: StoreConnection, deviceUuid: string, status: string) =>
  run`
    INSERT OR REPLACE INTO connectedDevices (connectionId, deviceUuid, credentialsStatus)
    VALUES (${id}, ${deviceUuid}, ${status})`;

const NOT_CONNECTED = 'Not Connected';

/**
 * A sign-in on the retailer's own page counts for one device. A sign-in with a name and a password
 * counts for all.
 */
export function statusOnDevice(connection: StoreConnection, deviceUuid?: string | null) {
  const known = scalar<string>`
    SELECT credentialsStatus FROM connectedDevices WHERE connectionId = ${connection.id}
    AND deviceUuid = ${deviceUuid ?? null}`;
  const elsewhere = connection.nativeWebviewConnected
    ? NOT_CONNECTED
    : connection.credentialsStatus;
  return known ?? elsewhere;
}

const isConnectedSomewhere = ({ id }: StoreConnection) =>
  one`
    SELECT 1 FROM connectedDevices WHERE connectionId = ${id}
    AND credentialsStatus <> ${NOT_CONNECTED}` !== undefined;

/**
 * If the session was only on this device, nobody imports the orders any more, and the household is
 * told. With a name and a password, the server goes on.
 */
export function disconnectDevice(connection: StoreConnection, deviceUuid: string) {
  setStatusOnDevice(connection, deviceUuid, NOT_CONNECTED);
  if (connection.nativeWebviewConnected && !isConnectedSomewhere(connection)) {
    setCredentialsStatus(connection, NOT_CONNECTED);
  }
}

/** Called after a new sign-in with a name and a password. */
export const connectAllDevices = ({ id }: StoreConnection) =>
  run`DELETE FROM connectedDevices WHERE connectionId = ${id}`;

export function deleteConnection({ id, userId, storeId }: StoreConnection) {
  transaction(() => {
    run`DELETE FROM storeConnections WHERE id = ${id}`;
    // Carts can't be sent to this account any more, either.
    run`DELETE FROM cartCustomers WHERE userId = ${userId} AND storeId = ${storeId}`;
  });
}

onMemberMove(({ userId, to }) => {
  run`UPDATE storeConnections SET householdId = ${to} WHERE userId = ${userId}`;
});
