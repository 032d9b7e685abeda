import type { User } from '../core/context.ts';
import { addRow, all, one, transaction } from '../core/database.ts';
import { changed } from '../core/events.ts';
import type { Product } from '../products/tables.ts';
import type { ShoppingListItem } from './tables.ts';

export const listItemById = (householdId: number, id: unknown) =>
  one<ShoppingListItem>(
    'SELECT * FROM shoppingListItems WHERE id = ? AND householdId = ?',
    Number(id),
    householdId,
  );

/** Products that are on the list already stay as they are. Answers the ids of the new items. */
export function addProductsToList(user: User, productIds: number[]) {
  const missing = all<Product>(
    `SELECT * FROM products WHERE id IN (SELECT value FROM json_each(?)) AND id NOT IN (
       SELECT productId FROM shoppingListItems WHERE householdId = ? AND productId NOT NULL)`,
    JSON.stringify(productIds),
    user.householdId,
  );
  const itemIds = transaction(() =>
    missing.map(({ id, productName }) =>
      addItem(user, { productId: id, title: productName, itemType: 'PRODUCT' }),
    ),
  );
  if (itemIds.length > 0) changed(user.householdId, 'list');
  return itemIds;
}

type NewItem = Pick<ShoppingListItem, 'title' | 'itemType'> & { productId?: number };

export const addItem = ({ id, householdId }: User, item: NewItem) =>
  addRow('shoppingListItems', {
    ...item,
    householdId,
    userId: id,
    createdAt: new Date().toISOString(),
  });
