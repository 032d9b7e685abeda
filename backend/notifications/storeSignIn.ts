import { one } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import type { Push } from '../messages/pushMessage.ts';
import { needsSignIn } from '../stores/connections.ts';
import type { StoreConnection } from '../stores/tables.ts';
import { notificationLink } from './applicationLinks.ts';
import type { Kind } from './kind.ts';
import { newPurchases } from './newPurchases.ts';

const BODY = 'Your new orders can’t come into the pantry until you do.';

/** Returns the connection if the user still has to sign in to it. */
function lostConnection({ id }: User, occasion: string) {
  const [connectionId] = occasion.split(' ');
  const connection = one<StoreConnection & { storeName: string }>`
    SELECT storeConnections.*, stores.name AS storeName
    FROM storeConnections JOIN stores ON stores.id = storeId
    WHERE storeConnections.id = ${Number(connectionId)} AND userId = ${id}`;
  if (!connection || !needsSignIn(connection)) return undefined;
  const data: Push['data'] = { type: 'STORE_CONNECTION_CREDENTIALS', connection_id: connectionId };
  return { ...connection, title: `Sign in to ${connection.storeName} again`, data };
}

// Until the user signs in again, no new purchases arrive. So these belong to the same settings.
export const storeSignIn = {
  STORE_CONNECTION_CREDENTIALS: {
    isWanted: newPurchases.PURCHASES_DOWNLOADED.isWanted,
    writePush(user, occasion) {
      const lost = lostConnection(user, occasion);
      if (!lost) return undefined;
      const { id, title, data } = lost;
      // Another store may ask for a sign-in, too.
      return { title, body: BODY, data, subject: `${data.type} ${id}` };
    },
  },
  /** Only for sign-ins that the server tries while the user does something else. */
  STORE_SIGN_IN_MAIL: {
    isWanted: newPurchases.NEW_PURCHASES_MAIL.isWanted,
    setting: newPurchases.NEW_PURCHASES_MAIL.setting,
    writeMail(user, occasion) {
      const lost = lostConnection(user, occasion);
      if (!lost || lost.nativeWebviewConnected) return undefined;
      const { title, data } = lost;
      const button = { label: 'Sign in', address: notificationLink(data) };
      return { subject: title, title, paragraphs: [BODY], button };
    },
  },
} satisfies Record<string, Kind>;
