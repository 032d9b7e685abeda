import { useEffect } from 'react';
import type { HeldProduct, ScreenParams } from '../core/navigation/routeParams';
import { showFailure } from '../core/toast/failures';
import type { Product } from '../products/catalog/productsCatalog';
import { usePurchaseHistory } from '../products/catalog/withProductPurchases';
import { useProduct } from '../products/catalog/withProducts';
import { isInStock, type PurchaseEdge } from '../products/purchaseRecord';
import { useProductListItem } from '../shoppingList/catalog/withShoppingList';
import { getCurrentPurchase } from './currentPurchase';

/** Lists hand over the fields that they hold; links know only the id. */
type OpenedProduct = HeldProduct & Partial<Omit<Product, keyof HeldProduct>>;

/** What a product's screen shows: at first what its opener knew, then what is stored. */
export function useShownProduct({ node }: ScreenParams['ProductContainer']) {
  const opened: OpenedProduct = node.product;
  const { product, ...productAnswer } = useProduct(opened.id);
  const { purchases, ...history } = usePurchaseHistory(opened.id);
  const { listItem } = useProductListItem(opened.id);

  const openedPurchase: PurchaseEdge | undefined = node.status ? { node } : undefined;
  const current = purchases ? getCurrentPurchase(purchases, node.id) : openedPurchase;
  /** What the pantry controls act on. */
  const purchase = current && { node: { ...current.node, product: product ?? opened } };

  const error = productAnswer.error ?? history.error;
  useEffect(() => {
    if (error) showFailure(error);
  }, [error]);

  return {
    opened,
    /** What the back end says of the product; nothing before it has answered. */
    product,
    purchases,
    purchase,
    /** The part of the product that is left, and of its pictures that is drawn clear. */
    fractionLeft: (purchase && isInStock(purchase.node) && purchase.node.availableQuantity) || 1,
    listItem,
    isProductLoading: productAnswer.loading,
    isHistoryLoading: history.loading,
    hasFailed: Boolean((productAnswer.error && !product) || (history.error && !purchases)),
    readAgain: () => {
      for (const { refetch } of [productAnswer, history]) refetch().catch(showFailure);
    },
    readProduct: productAnswer.refetch,
  };
}
export type ShownProduct = ReturnType<typeof useShownProduct>;
