import { one } from '../core/database/database.ts';
import type { Kind } from './kind.ts';

export const storeSignIn = {
  STORE_CONNECTION_CREDENTIALS: {
    // Until the user signs in again, no new purchases arrive.
    isWanted: 'newPurchasesEnabled',
    writePush({ id }, occasion) {
      const [connectionId] = occasion.split(' ');
      const connection = one<{ store: string }>(
        `SELECT stores.name AS store FROM storeConnections JOIN stores ON stores.id = storeId
         WHERE storeConnections.id = ? AND userId = ? AND credentialsStatus = 'Invalid'`,
        Number(connectionId),
        id,
      );
      if (!connection) return undefined;
      return {
        title: `Sign in to ${connection.store} again`,
        body: 'Your new orders can’t come into the pantry until you do.',
        data: { type: 'STORE_CONNECTION_CREDENTIALS', connection_id: connectionId },
      };
    },
  },
} satisfies Record<string, Kind>;
