import '../invoices/tables.ts';
import '../products/tables.ts';
import { migrateChangeTimes } from '../core/changes/changeTimes.ts';
import type { Shelf } from '../core/changes/shelves.ts';
import { db } from '../core/database/database.ts';
import { databaseStep, defineTables, dropColumn } from '../core/database/databaseUpdates.ts';
import type { Stored, Tables } from '../core/database/tables.d.ts';

export type Purchase = Stored['purchases'] & {
  status: 'IN_STOCK' | 'CONSUMED' | 'PENDING';
  /** Only set in searches for purchases that can be used for an ingredient: how well this one fits. */
  match?: { level: number };
};

/**
 * Where a purchase has each column from. What a receipt or an order tells replaces what was known of
 * food that is in the pantry already, and everything else stays. What comes from the product, or
 * from an earlier purchase of it, is stored by `followProducts`, because the line of a receipt may
 * get its product much later.
 */
export const COMES_FROM: Record<keyof Tables['purchases'], 'receipt' | 'product' | 'home'> = {
  id: 'home',
  householdId: 'home',
  userId: 'home',
  productId: 'receipt',
  productIsChosen: 'receipt',
  status: 'home',
  availableQuantity: 'home',
  purchasedQuantity: 'receipt',
  price: 'receipt',
  unitPrice: 'receipt',
  unitType: 'receipt',
  harvestedName: 'receipt',
  storeId: 'receipt',
  storeName: 'receipt',
  invoiceId: 'receipt',
  purchaseDate: 'receipt',
  recordedAt: 'home',
  consumedAt: 'home',
  expirationDate: 'product',
  expirationWarning: 'product',
  manualExpiration: 'home',
  dateBeforeFreezing: 'home',
  frozen: 'product',
  frozenAt: 'product',
  thawedAt: 'home',
  daysFrozen: 'home',
  openedAt: 'home',
  timeZone: 'home',
};

export type PantryCategory = Shelf;

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    PurchaseNode: Purchase;
  }
}

databaseStep('what people change apart in the pantry has a time of its own', () => {
  migrateChangeTimes('purchases', 'changedAt', ['quantity']);
  migrateChangeTimes('purchases', 'frozenChangedAt', ['frozen']);
  migrateChangeTimes('purchases', 'dateChangedAt', ['expirationDate']);
});
for (const column of ['changedAt', 'frozenChangedAt', 'dateChangedAt']) {
  dropColumn('purchases', column);
}

defineTables(`
  CREATE TABLE purchases (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    householdId INTEGER NOT NULL REFERENCES households(id) ON DELETE CASCADE ON UPDATE CASCADE,
    userId INTEGER REFERENCES users(id) ON DELETE SET NULL,
    -- Null until somebody has said which product the line of a receipt is.
    productId INTEGER REFERENCES products(id) ON DELETE CASCADE,
    -- True if somebody has said so, which then also counts for later receipts.
    productIsChosen INTEGER NOT NULL DEFAULT 0,
    status TEXT NOT NULL DEFAULT 'IN_STOCK',
    availableQuantity REAL NOT NULL DEFAULT 1,
    purchasedQuantity REAL,
    price REAL,
    unitPrice REAL,
    unitType TEXT,
    -- The name on the receipt.
    harvestedName TEXT,
    storeId INTEGER REFERENCES stores(id),
    storeName TEXT,
    invoiceId INTEGER REFERENCES invoices(id) ON DELETE CASCADE,
    purchaseDate TEXT,
    recordedAt TEXT NOT NULL,
    consumedAt TEXT,
    expirationDate TEXT,
    expirationWarning TEXT,
    manualExpiration INTEGER NOT NULL DEFAULT 0,
    -- The date that a user had set before the food was frozen.
    dateBeforeFreezing TEXT,
    frozen INTEGER NOT NULL DEFAULT 0,
    -- When it was put into the freezer last, and when it was taken out again.
    frozenAt TEXT,
    -- Days spent in the freezer before it was last thawed.
    daysFrozen INTEGER NOT NULL DEFAULT 0,
    -- When the package was opened of which a part is left, or the last one before.
    openedAt TEXT,
    -- Where the user was when it was bought. It stays when they travel, and so do its dates.
    timeZone TEXT,
    thawedAt TEXT
  );
  CREATE INDEX purchasesByStatus ON purchases (householdId, status, consumedAt);
  CREATE INDEX purchasesByProduct ON purchases (productId, householdId);
  CREATE INDEX purchasesByUser ON purchases (userId);
  CREATE INDEX purchasesByInvoice ON purchases (invoiceId);
  CREATE INDEX chosenProducts ON purchases (householdId, harvestedName COLLATE NOCASE)
    WHERE productIsChosen;
  CREATE INDEX purchasesByExpiry ON purchases (expirationDate) WHERE status = 'IN_STOCK';

  CREATE TABLE pantryCategories (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    householdId INTEGER NOT NULL REFERENCES households(id) ON DELETE CASCADE ON UPDATE CASCADE,
    name TEXT NOT NULL,
    isDefault INTEGER NOT NULL DEFAULT 0,
    isActive INTEGER NOT NULL DEFAULT 1,
    position INTEGER,
    updatedAt TEXT NOT NULL
  );
  CREATE INDEX categoriesByHousehold ON pantryCategories (householdId);

  CREATE TABLE filedPurchases (
    categoryId INTEGER NOT NULL REFERENCES pantryCategories(id) ON DELETE CASCADE,
    purchaseId INTEGER NOT NULL REFERENCES purchases(id) ON DELETE CASCADE,
    PRIMARY KEY (categoryId, purchaseId)
  ) WITHOUT ROWID;
  CREATE INDEX filingsByPurchase ON filedPurchases (purchaseId);

  CREATE TABLE preferredProducts (
    householdId INTEGER NOT NULL REFERENCES households(id) ON DELETE CASCADE ON UPDATE CASCADE,
    ingredientId INTEGER NOT NULL REFERENCES coreIngredients(id),
    productId INTEGER NOT NULL REFERENCES products(id) ON DELETE CASCADE,
    PRIMARY KEY (householdId, ingredientId)
  );
  CREATE INDEX preferencesByProduct ON preferredProducts (productId);
`);

databaseStep('orders remember what they have brought', () =>
  db.exec(`
    INSERT INTO importedItems (invoiceId, name, quantity)
      SELECT invoiceId, harvestedName, sum(purchasedQuantity)
      FROM purchases JOIN invoices ON invoices.id = invoiceId
      WHERE orderId NOT NULL AND harvestedName NOT NULL AND purchasedQuantity NOT NULL
      GROUP BY invoiceId, harvestedName
  `),
);

// Temporary views aren't stored in the database, so they always match the code that reads them.
db.exec(`
  CREATE TEMP VIEW stock AS
    SELECT purchases.*, productName, coreIngredientId, canExpire
    FROM purchases
    JOIN products ON products.id = productId
    LEFT JOIN productCategories ON productCategories.id = categoryId
    WHERE status = 'IN_STOCK'
`);

databaseStep('the date on a can is no reason to warn months earlier', () =>
  db.exec(`
    UPDATE purchases SET expirationWarning = strftime('%Y-%m-%dT00:00:00Z', expirationDate, '-14 days')
    WHERE manualExpiration AND julianday(expirationDate) - julianday(expirationWarning) > 14
  `),
);

databaseStep('a weight that a receipt prints without its unit is one thing, too', () =>
  db.exec(`
    UPDATE purchases SET availableQuantity = 1
    WHERE harvestedName NOT NULL AND status <> 'CONSUMED' AND availableQuantity = purchasedQuantity
      AND (unitType IN ('lb', 'kg', 'oz') OR purchasedQuantity <> round(purchasedQuantity))
  `),
);
