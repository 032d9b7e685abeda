import { memo, useRef } from 'react';
import type { ProductCardEdge } from '../../products/catalog/productsCatalog';
import ProductItem from '../../products/components/ProductItem';
import { shownPurchase } from '../catalog/cachedPurchases';
import { useCurrentPurchase } from '../catalog/useCurrentPurchase';
import { isInStock, type StoredPurchase } from '../purchaseRecord';
import { PurchaseRowWithQuantity } from './PurchaseRowWithQuantity';

type Product = ProductCardEdge['node'];

/** From the tap on "add" until the back end has answered, the purchase exists only here. */
export type ListedPurchase = StoredPurchase & { optimisticPurchase?: true };

/** What the product screen is opened with. */
export type OpenedProduct = Omit<Partial<ListedPurchase>, 'status'> & {
  status?: string;
  product: Product;
};

type Props = {
  product: Product;
  /** What the pantry holds of it. */
  purchase?: ListedPurchase;
  onAdd: (product: Product) => void;
  onOpen: (node: OpenedProduct) => void;
  onChangePending: (productId: string, quantity: number) => void;
  onRemovePending: (productId: string) => void;
};

/** A product with its "add" button, or with its quantity as long as the pantry holds it. */
export const AddableProductRow = memo(function AddableProductRow({
  product,
  purchase,
  onAdd,
  onOpen,
  onChangePending,
  onRemovePending,
}: Props) {
  const current = useCurrentPurchase(purchase ?? {});
  const cancelRemoval = useRef<() => void>(undefined);
  const isPending = !!purchase?.optimisticPurchase;

  if (purchase && isInStock(current)) {
    return (
      <PurchaseRowWithQuantity
        additionalDeleteButton={false}
        deleteTextButton
        expirationText
        imageWidth={55}
        largeImageFile={product.largeImageFile}
        navToProductDetail={() => onOpen({ ...purchase, status: 'IN_STOCK', product })}
        noEffect={isPending}
        onChangeQuantity={quantity => isPending && onChangePending(product.id, quantity)}
        onRemove={cancel => {
          if (isPending) onRemovePending(product.id);
          else cancelRemoval.current = cancel;
        }}
        productName={product.productName}
        purchase={{ node: { ...current, product } }}
        titleStyle={{ fontSize: 16, lineHeight: 21 }}
      />
    );
  }

  const add = () => {
    // For three seconds a removal can be taken back; a new purchase would be refused until then.
    cancelRemoval.current?.();
    cancelRemoval.current = undefined;
    const shown = purchase && !isPending && shownPurchase(purchase.id);
    if (!shown || !isInStock(shown)) onAdd(product);
  };
  return <ProductItem addButton onAdd={add} onOpen={() => onOpen({ product })} product={product} />;
});
