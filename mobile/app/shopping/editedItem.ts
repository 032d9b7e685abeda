import type { ItemEdit } from '../shoppingList/listChanges';

/** The form's texts. Null where the user has chosen no unit or no category. */
export type ItemForm = {
  title: string;
  quantity: string;
  unit: string | null;
  category: string | null;
};

/** "1,5" is 1.5, and no amount is 0. */
const parseQuantity = (text: string) => Number.parseFloat(text.replace(',', '.')) || 0;

/** Only what the user has changed: a housemate may have changed the rest. */
export const toEdit = ({ quantity, ...edit }: Partial<ItemForm>): ItemEdit => ({
  ...edit,
  ...(quantity !== undefined && { quantity: parseQuantity(quantity) }),
});
