import { run, scalar } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { customerIn } from '../standIns/customerCarts.ts';
import { connectionTo } from './connections.ts';
import { asksForConsent } from './retailers.ts';
import type { Store, StoreConnection } from './tables.ts';

/** Returns the account at the retailer to which the user's carts are sent. */
export function customerFor(user: User, store: Store) {
  const known = scalar<string>`
    SELECT customer FROM cartCustomers WHERE userId = ${user.id} AND storeId = ${store.id}`;
  if (asksForConsent(store)) return known;
  const connection = connectionTo(user, store.id);
  if (connection?.credentialsStatus !== 'Verified') return undefined;
  return connection.nativeWebviewConnected ? known : connection.username;
}

export const rememberCustomer = (userId: number, storeId: number, customer: string) =>
  run`
    INSERT INTO cartCustomers (userId, storeId, customer)
    VALUES (${userId}, ${storeId}, ${customer})
    ON CONFLICT DO UPDATE SET customer = excluded.customer`;

export const forgetCustomer = (userId: number, storeId: number) =>
  run`DELETE FROM cartCustomers WHERE userId = ${userId} AND storeId = ${storeId}`;

type Exchanges = readonly ({ cookies?: string | null } | null)[] | null | undefined;

/**
 * Stores the account with which the user has signed in on the retailer's own page. It is read from
 * the cookies of that page's requests.
 */
export function noteCustomer({ userId, storeId }: StoreConnection, exchanges: Exchanges) {
  const customer = exchanges?.map(exchange => customerIn(exchange?.cookies ?? '')).find(Boolean);
  if (customer) rememberCustomer(userId, storeId, customer);
}
