import type { VariablesOf } from '../core/graphql/graphql';
import type { UPDATE_SHOPPING_LIST_ITEMS_MUTATION } from '../shoppingList/catalog/shoppingListChangesCatalog';

/** The form's texts. Null where the user has chosen no unit or no category. */
export type ItemForm = {
  title: string;
  quantity: string;
  unit: string | null;
  category: string | null;
};

/** What the back end takes for a unit or a category that was taken away. */
const NONE = 'Null';

/** "1,5" is 1.5, and no amount is 0. */
const parseQuantity = (text: string) => Number.parseFloat(text.replace(',', '.')) || 0;

export type ItemChanges = Omit<VariablesOf<typeof UPDATE_SHOPPING_LIST_ITEMS_MUTATION>, 'itemIds'>;

/** Only what the user has changed is sent: a housemate may have changed the rest. */
export const toChanges = ({ title, quantity, unit, category }: Partial<ItemForm>): ItemChanges => ({
  title: title ?? null,
  quantity: quantity === undefined ? null : parseQuantity(quantity),
  unit: unit === undefined ? null : (unit ?? NONE),
  category: category === undefined ? null : (category ?? NONE),
});
