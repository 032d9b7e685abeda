import '../pantry/tables.ts';
import '../shopping/tables.ts';
import { defineTables } from '../core/database/databaseUpdates.ts';
import type { Stored } from '../core/database/tables.d.ts';

export type Scan = Stored['barcodeScans'] & {
  scanType: 'PANTRY' | 'REMOVE_FROM_PANTRY' | 'SHOPPING_LIST';
};

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    BarcodeScanNode: Scan;
  }
}

defineTables(`
  CREATE TABLE barcodeScans (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    scanType TEXT NOT NULL,
    scannedUpc TEXT NOT NULL,
    purchaseId INTEGER REFERENCES purchases(id) ON DELETE SET NULL,
    shoppingListItemId INTEGER REFERENCES shoppingListItems(id) ON DELETE SET NULL
  );
  CREATE INDEX scansByUser ON barcodeScans (userId, scanType);
  CREATE INDEX scansByPurchase ON barcodeScans (purchaseId);
  CREATE INDEX scansByListItem ON barcodeScans (shoppingListItemId);
`);
