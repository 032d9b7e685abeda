import '../shopping/tables.ts';
import { defineTables } from '../core/databaseUpdates.ts';
import type { Product } from '../products/tables.ts';
import type { ListItem } from '../shopping/tables.ts';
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

/** What the household has decided about one line of a cart. */
export type StoredLine = {
  id: number;
  cartId: number;
  /** The key of the entry that the line is for: see `entriesOf`. */
  entry: string;
  productId: number | null;
  quantity: number | null;
  /** How many packages the list needed when the household chose the quantity. */
  neededThen: number | null;
  manuallyRemoved: number;
};

export type CartLine = {
  id: number;
  product: Product;
  storeId: number;
  quantity: number;
  /** How many packages the list needs. */
  needed: number;
  isQuantityChosen: boolean;
  price: number;
  discount: number | null;
  swapped: boolean;
  manuallyRemoved: boolean;
  uncertain: boolean;
  items: ListItem[];
};

export type Cart = StoredCart & { store: Store; lines: CartLine[]; missingItemsCount: number };

export const inTheCart = (cart: Cart) => cart.lines.filter(line => !line.manuallyRemoved);

/** A product at a retailer, with its price there. */
export type StoreProduct = Product & { storeId: number; targetPrice: number };

declare module '../core/resolvers.ts' {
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
  CREATE TABLE cartLines (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    cartId INTEGER NOT NULL REFERENCES carts(id) ON DELETE CASCADE,
    entry TEXT NOT NULL,
    productId INTEGER REFERENCES products(id) ON DELETE SET NULL,
    quantity INTEGER,
    neededThen INTEGER,
    manuallyRemoved INTEGER NOT NULL DEFAULT 0,
    UNIQUE (cartId, entry)
  );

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
