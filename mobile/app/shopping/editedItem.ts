import { readAmount } from '../core/utils/units';
import type { ItemEdit } from '../shoppingList/changes/listChangeTypes';

/** The texts in the form. Null means that the user has chosen no unit or no category. */
export type ItemForm = {
  title: string;
  quantity: string;
  unit: string | null;
  category: string | null;
};

/**
 * Returns only the fields that the user has changed, because another member may have changed the
 * others.
 */
export const toEdit = ({ quantity, ...edit }: Partial<ItemForm>): ItemEdit => ({
  ...edit,
  ...(quantity !== undefined && { quantity: readAmount(quantity) }),
});
