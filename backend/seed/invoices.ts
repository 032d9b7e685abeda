import { completeSteps } from '../accounts/onboardingSteps.ts';
import { addRow, all, run } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { roundToCents } from '../core/roundToCents.ts';
import type { Purchase } from '../pantry/tables.ts';
import { ACCOUNT_WITHOUT_ORDERS } from '../standIns/orders.ts';
import { addConnection, connectionTo } from '../stores/connections.ts';
import { usualLocations } from '../stores/nearby.ts';
import type { Store } from '../stores/tables.ts';
import type { SeededPeople } from './accounts.ts';

const SALES_TAX = 0.04;

/**
 * Creates a receipt for each day and store from the purchases. Those of Kroger come through the
 * user's account there.
 */
function fileReceipts(user: User) {
  const [kroger] = all<Store>`SELECT * FROM stores WHERE name = 'Kroger'`;
  addConnection(user, kroger.id, {
    storeLocationId: usualLocations(user.householdId).get(kroger.id),
    credentialsStatus: 'Verified',
    downloadPreference: 'ALL',
    username: ACCOUNT_WITHOUT_ORDERS,
    connectionCreated: user.dateJoined,
  });
  completeSteps(user.id, ['STORE_CONNECTION', 'PURCHASES_DOWNLOADED']);
  const connection = connectionTo(user, kroger.id);

  const bought = all<Purchase>`
    SELECT * FROM purchases WHERE householdId = ${user.householdId} AND storeId NOT NULL
    ORDER BY purchaseDate`;
  const trips = Map.groupBy(
    bought,
    ({ storeId, purchaseDate }) => `${storeId} ${purchaseDate?.slice(0, 10)}`,
  );
  for (const purchases of trips.values()) {
    const [{ storeId, storeName, purchaseDate, recordedAt }] = purchases;
    const price = purchases.reduce((sum, purchase) => sum + (purchase.price ?? 0), 0);
    const tax = roundToCents(price * SALES_TAX);
    const invoiceId = addRow('invoices', {
      householdId: user.householdId,
      userId: user.id,
      storeId,
      storeName,
      ...(storeId === kroger.id
        ? {
            storeConnectionId: connection?.id,
            storeLocationId: connection?.storeLocationId,
            importSource: 'STORE',
          }
        : { importSource: 'RECEIPT_SCAN' }),
      purchaseDate,
      recordedAt,
      reviewed: true,
      total: roundToCents(price + tax),
      tax,
    });
    run`UPDATE purchases SET invoiceId = ${invoiceId} WHERE id IN ${purchases.map(({ id }) => id)}`;
  }
}

export function seedInvoices({ nora, hazel }: SeededPeople) {
  fileReceipts(nora);
  fileReceipts(hazel);
}
