import { acceptChange, type ChangeTime } from '../core/changes/changeTimes.ts';
import { timeOfChange } from '../core/changes/timeOfChange.ts';
import { addRow, one, transaction, type Value } from '../core/database/database.ts';
import type { Member } from '../core/graphql/context.ts';
import { refuse } from '../core/refusals/errors.ts';
import { openProducts } from '../products/productAccess.ts';
import type { CoreIngredient } from '../products/tables.ts';
import { isTitleTooLong, TITLE_TOO_LONG } from './listItems.ts';
import type { StoredItem } from './tables.ts';
import { typedItem } from './typedItem.ts';
import { wantedByPeople } from './wishes.ts';

type NewItem = Pick<StoredItem, 'title' | 'itemType'> & Partial<StoredItem>;

type Addition = {
  item: NewItem;
  /** A condition that finds the item if it is already on the list. */
  knownBy: [condition: string, ...values: Value[]];
};

/**
 * Adds each item once, even if the request arrives several times. An item that is on the list but
 * ticked is added again, unless it was ticked after this request was made.
 */
function addOnce(
  { id: userId, householdId }: Member,
  additions: Addition[],
  changeTime: ChangeTime,
) {
  const ids: { added: number[]; known: number[] } = { added: [], known: [] };
  transaction(() => {
    for (const { item, knownBy } of additions) {
      const [condition, ...values] = knownBy;
      // The view of the list would add up all its amounts for each item.
      const known = one<{ id: number; completed: number }>(
        `SELECT id, completed FROM shoppingListItems
         WHERE householdId = ? AND onTheList AND NOT deleted AND (NOT completed OR tickedAt > ?)
           AND ${condition} ORDER BY id DESC`,
        householdId,
        changeTime.at,
        ...values,
      );
      if (known) {
        ids.known.push(known.id);
      } else {
        const createdAt = new Date().toISOString();
        const row = { ...item, householdId, userId, createdAt };
        ids.added.push(addRow('shoppingListItems', row));
      }
    }
    // Whatever is asked for now is protected from the ticks and removals of others that were made
    // earlier but arrive later.
    acceptChange('shoppingListItems', [...ids.added, ...ids.known], 'tick', changeTime);
    wantedByPeople([...ids.added, ...ids.known]);
  });
  return ids;
}

export function addProductsToList(user: Member, productIds: number[], changeTime = timeOfChange()) {
  return addOnce(
    user,
    openProducts(user, productIds).map(({ id, productName }) => ({
      item: { productId: id, title: productName, itemType: 'PRODUCT', quantity: 1 },
      knownBy: ['productId = ?', id],
    })),
    changeTime,
  );
}

export const addIngredientToList = (
  user: Member,
  { id, name }: CoreIngredient,
  details?: Pick<NewItem, 'quantity' | 'unitId' | 'temporaryId'>,
  changeTime = timeOfChange(),
) =>
  addOnce(
    user,
    [
      {
        item: { ingredientId: id, title: name, itemType: 'INGREDIENT', ...details },
        knownBy: ["itemType IN ('INGREDIENT', 'MANUAL_STRING') AND ingredientId = ?", id],
      },
    ],
    changeTime,
  );

export function addTextToList(
  user: Member,
  text: string,
  changeTime = timeOfChange(),
  temporaryId?: string | null,
) {
  const typed = text.trim();
  if (!typed) refuse('Write what you need');
  if (isTitleTooLong(typed)) refuse(TITLE_TOO_LONG);
  const { title, ...meaning } = typedItem(typed);
  // Only a repeated amount is known: two pounds are needed although "ground beef" is on the list.
  const { quantity, unitId = null } = 'quantity' in meaning ? meaning : {};
  return addOnce(
    user,
    [
      {
        item: { title, itemType: 'MANUAL_STRING', temporaryId, ...meaning },
        // What a recipe needs is wanted besides.
        knownBy: [
          `itemType <> 'RECIPE' AND title = ? COLLATE NOCASE
           AND (? IS NULL OR (quantity = ? AND unitId IS ?))`,
          title,
          quantity,
          quantity,
          unitId,
        ],
      },
    ],
    changeTime,
  );
}
