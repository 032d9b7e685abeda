import type { ItemEdit } from '../shoppingList/changes/listChangeTypes';

/** The texts in the form. Null means that the user has chosen no unit or no category. */
export type ItemForm = {
  title: string;
  quantity: string;
  unit: string | null;
  category: string | null;
};

/** Accepts "1,5" as 1.5. An empty field counts as 0. */
const parseQuantity = (text: string) => Number.parseFloat(text.replace(',', '.')) || 0;

/**
 * Returns only the fields that the user has changed, because another member may have changed the
 * others.
 */
export const toEdit = ({ quantity, ...edit }: Partial<ItemForm>): ItemEdit => ({
  ...edit,
  ...(quantity !== undefined && { quantity: parseQuantity(quantity) }),
});
