import '../accounts/tables.ts';
import '../stores/tables.ts';
import { defineTables } from '../core/database/databaseUpdates.ts';
import type { Stored } from '../core/database/tables.d.ts';

export type Invoice = Stored['invoices'] & {
  importSource: 'RECEIPT_SCAN' | 'SHOPPING_LIST' | 'STORE';
};

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    InvoiceNode: Invoice;
  }
}

defineTables(`
  CREATE TABLE invoices (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    householdId INTEGER NOT NULL REFERENCES households(id) ON DELETE CASCADE ON UPDATE CASCADE,
    userId INTEGER REFERENCES users(id) ON DELETE SET NULL,
    storeId INTEGER REFERENCES stores(id),
    storeName TEXT,
    storeConnectionId INTEGER REFERENCES storeConnections(id) ON DELETE SET NULL,
    storeLocationId INTEGER,
    -- The order's id at the retailer.
    orderId TEXT,
    importSource TEXT NOT NULL,
    purchaseDate TEXT,
    recordedAt TEXT NOT NULL,
    reviewed INTEGER NOT NULL DEFAULT 0,
    total REAL,
    tax REAL,
    mayLackLines INTEGER NOT NULL DEFAULT 0,
    -- True if the invoice came through a connection that its owner hid from the other members and
    -- has deleted since.
    keptPrivate INTEGER NOT NULL DEFAULT 0
  );
  CREATE INDEX invoicesByUser ON invoices (userId);
  CREATE INDEX invoicesByConnection ON invoices (storeConnectionId);
  CREATE INDEX invoicesByDay ON invoices (householdId, purchaseDate);
  -- Each order is only imported once, even if it is sent several times.
  CREATE UNIQUE INDEX invoicesByOrder ON invoices (householdId, storeId, orderId);

  CREATE TRIGGER privateOrdersStayPrivate BEFORE DELETE ON storeConnections
    WHEN NOT old.visibilityPreference
    BEGIN UPDATE invoices SET keptPrivate = 1 WHERE storeConnectionId = old.id; END;

  -- How much of each item was imported from an order, including what was deleted since.
  CREATE TABLE importedItems (
    invoiceId INTEGER NOT NULL REFERENCES invoices(id) ON DELETE CASCADE,
    name TEXT NOT NULL,
    quantity REAL NOT NULL,
    PRIMARY KEY (invoiceId, name)
  ) WITHOUT ROWID;

  -- Orders whose invoice was deleted, or stayed in a member's earlier household: they don't come back with
  -- the next import.
  CREATE TABLE deletedOrders (
    householdId INTEGER NOT NULL REFERENCES households(id) ON DELETE CASCADE ON UPDATE CASCADE,
    storeId INTEGER NOT NULL REFERENCES stores(id),
    orderId TEXT NOT NULL,
    PRIMARY KEY (householdId, storeId, orderId)
  ) WITHOUT ROWID;
`);
