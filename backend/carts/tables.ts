import '../shopping/tables.ts';
import { run } from '../core/database/database.ts';
import { databaseStep, defineTables } from '../core/database/databaseUpdates.ts';
import type { Product } from '../products/tables.ts';
import type { ListItem } from '../shopping/tables.ts';
import type { PaidPrice } from '../stores/paidPrices.ts';
import type { Store } from '../stores/tables.ts';

/** A household's cart at one retailer. Its contents are computed from the list. */
export type StoredCart = {
  id: number;
  householdId: number;
  storeId: number;
  locationId: number | null;
  transferedToRetailer: number;
  /** JSON: the ids of the list items that went to the retailer with the cart. */
  transferredItemIds: string;
};

/** What the household has decided about an entry of a cart. */
export type Decision = {
  productId: number | null;
  quantity: number | null;
  /** How many packages the list needed when the household chose the quantity. */
  neededThen: number | null;
  manuallyRemoved: number;
};

export type StoredLine = Decision & {
  id: number;
  cartId: number;
  /** The key of the entry that the line is for: see `entriesOf`. */
  entry: string;
  /** JSON: the ids of the list items for which the household has decided. */
  madeFor: string;
};

/** What a line of a cart contains for one entry of the list. */
export type CartPart = {
  /** The id of the stored line. */
  id: number;
  decision: Decision;
  /** How many packages the list needs. */
  needed: number;
  items: ListItem[];
};

export type CartLine = {
  /** The id of its first part. */
  id: number;
  /** Several wishes can lead to the same product: "coffee" and "coffee beans". */
  parts: CartPart[];
  product: Product;
  storeId: number;
  quantity: number;
  price: number;
  discount: number | null;
  swapped: boolean;
  manuallyRemoved: boolean;
  uncertain: boolean;
  items: ListItem[];
};

export type Cart = StoredCart & {
  store: Store;
  paid: PaidPrice;
  lines: CartLine[];
  /** The list items for which the store has no product. */
  missingItems: ListItem[];
};

export const inTheCart = (cart: Cart) => cart.lines.filter(line => !line.manuallyRemoved);

/** A product at a retailer, with its price there. */
export type StoreProduct = Product & { storeId: number; targetPrice: number };

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    ShoppingCartNode: Cart;
    ShoppingCartItemNode: CartLine;
    StoreProductNode: StoreProduct;
  }
}

defineTables(`
  CREATE TABLE carts (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    householdId INTEGER NOT NULL REFERENCES households(id) ON DELETE CASCADE ON UPDATE CASCADE,
    storeId INTEGER NOT NULL REFERENCES stores(id),
    locationId INTEGER,
    transferedToRetailer INTEGER NOT NULL DEFAULT 0,
    transferredItemIds TEXT NOT NULL DEFAULT '[]',
    UNIQUE (householdId, storeId)
  );
  -- A chosen branch is near the ZIP code that the household had then.
  CREATE TRIGGER branchesEnd AFTER UPDATE OF zipCode ON users
    WHEN new.zipCode IS NOT old.zipCode AND NOT EXISTS (
      SELECT 1 FROM users WHERE householdId = new.householdId AND id <> new.id AND zipCode = new.zipCode)
    BEGIN UPDATE carts SET locationId = NULL WHERE householdId = new.householdId; END;
  CREATE TABLE cartLines (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    cartId INTEGER NOT NULL REFERENCES carts(id) ON DELETE CASCADE,
    entry TEXT NOT NULL,
    productId INTEGER REFERENCES products(id) ON DELETE SET NULL,
    quantity INTEGER,
    neededThen INTEGER,
    manuallyRemoved INTEGER NOT NULL DEFAULT 0,
    madeFor TEXT NOT NULL DEFAULT '[]',
    UNIQUE (cartId, entry)
  );
  CREATE INDEX linesByProduct ON cartLines (productId);
  -- The items of madeFor, which are found here by their ids.
  CREATE TABLE decidedItems (
    itemId INTEGER NOT NULL,
    lineId INTEGER NOT NULL REFERENCES cartLines(id) ON DELETE CASCADE,
    PRIMARY KEY (itemId, lineId)
  ) WITHOUT ROWID;
  CREATE INDEX itemsByDecision ON decidedItems (lineId);
  CREATE TRIGGER decisionsBegin AFTER INSERT ON cartLines WHEN new.madeFor <> '[]'
    BEGIN
      INSERT OR IGNORE INTO decidedItems SELECT value, new.id FROM json_each(new.madeFor);
    END;
  CREATE TRIGGER decisionsChange AFTER UPDATE OF madeFor ON cartLines
    BEGIN
      DELETE FROM decidedItems WHERE lineId = new.id;
      INSERT OR IGNORE INTO decidedItems SELECT value, new.id FROM json_each(new.madeFor);
    END;
  -- A recipe's items are put back on the list with the same id, but that is a new wish.
  CREATE TRIGGER decisionsEnd AFTER UPDATE OF onTheList, deleted ON shoppingListItems
    WHEN NOT new.onTheList OR new.deleted
    BEGIN
      UPDATE cartLines SET madeFor = (
        SELECT json_group_array(value) FROM json_each(madeFor) WHERE value <> new.id)
      WHERE id IN (SELECT lineId FROM decidedItems WHERE itemId = new.id);
    END;

  -- The products that were sent to a customer's cart at the retailer.
  CREATE TABLE sentOffers (
    cartId INTEGER NOT NULL REFERENCES carts(id) ON DELETE CASCADE,
    customer TEXT NOT NULL,
    offerId TEXT NOT NULL,
    quantity INTEGER NOT NULL,
    PRIMARY KEY (cartId, customer, offerId)
  ) WITHOUT ROWID;

  -- The accounts at retailers to which a user's carts can be sent.
  CREATE TABLE cartCustomers (
    userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
    storeId INTEGER NOT NULL REFERENCES stores(id),
    customer TEXT NOT NULL,
    PRIMARY KEY (userId, storeId)
  ) WITHOUT ROWID;
`);

databaseStep('decisions about a cart belong to the items they were made for', () =>
  run(
    `UPDATE cartLines SET madeFor = (
       SELECT json_group_array(items.id) FROM shoppingListItems AS items
       JOIN carts ON carts.householdId = items.householdId
       WHERE carts.id = cartId AND onTheList AND NOT deleted)
     WHERE productId NOT NULL OR quantity NOT NULL OR manuallyRemoved`,
  ),
);

databaseStep('what was decided for an item of the list is found by its id', () =>
  run(
    'INSERT OR IGNORE INTO decidedItems SELECT value, cartLines.id FROM cartLines, json_each(madeFor)',
  ),
);
