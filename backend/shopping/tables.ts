import '../products/tables.ts';
import { defineTables } from '../core/databaseUpdates.ts';

export type ShoppingListItem = {
  id: number;
  householdId: number;
  userId: number | null;
  productId: number | null;
  title: string;
  itemType: 'RECIPE' | 'PRODUCT' | 'INGREDIENT' | 'MANUAL_STRING';
};

declare module '../core/resolvers.ts' {
  interface Rows {
    ShoppingListItemNode: ShoppingListItem;
  }
}

defineTables(`
  CREATE TABLE shoppingListItems (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    householdId INTEGER NOT NULL REFERENCES households(id) ON DELETE CASCADE ON UPDATE CASCADE,
    userId INTEGER REFERENCES users(id) ON DELETE SET NULL,
    productId INTEGER REFERENCES products(id) ON DELETE CASCADE,
    title TEXT NOT NULL,
    itemType TEXT NOT NULL,
    quantity REAL NOT NULL DEFAULT 1,
    onTheList INTEGER NOT NULL DEFAULT 1,
    completed INTEGER NOT NULL DEFAULT 0,
    createdAt TEXT NOT NULL
  );
  CREATE INDEX listItemsByHousehold ON shoppingListItems (householdId, productId);
`);
