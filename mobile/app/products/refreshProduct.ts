import { refetchQuerySilent } from '../core/graphql/refetchQuerySilent';
import { PURCHASE_HISTORY_QUERY } from './catalog/productPurchasesCatalog';
import { PRODUCT_QUERY } from './catalog/productsCatalog';

/** Reads a product and its purchases again, behind the screen that shows them. */
export const refreshProduct = (id: string) =>
  Promise.all([
    refetchQuerySilent(PRODUCT_QUERY, { id }),
    refetchQuerySilent(PURCHASE_HISTORY_QUERY, { product_Id: id }),
  ]);
