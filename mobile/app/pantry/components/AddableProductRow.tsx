import { memo, useRef } from 'react';
import { StyleSheet } from 'react-native';
import type { ProductCardEdge } from '../../products/catalog/productsCatalog';
import ProductItem from '../../products/components/ProductItem';
import { isInStock } from '../../products/purchaseRecord';
import { useCurrentPurchase } from '../catalog/useCurrentPurchase';
import type { ListedPurchase } from '../useProductPurchases';
import { PurchaseRowWithQuantity } from './PurchaseRowWithQuantity';

type Product = ProductCardEdge['node'];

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
  const cancelRemoval = useRef<() => boolean>(undefined);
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
        style={styles.asHighAsProduct}
        titleStyle={{ fontSize: 16, lineHeight: 21 }}
      />
    );
  }

  const add = () => {
    // A removal that can still be taken back hasn't been sent: a new purchase would be refused.
    if (!cancelRemoval.current?.()) onAdd(product);
  };
  return <ProductItem addButton onAdd={add} onOpen={() => onOpen({ product })} product={product} />;
});

// Rows keep their height, so that the next "add" button stays where it was.
const styles = StyleSheet.create({ asHighAsProduct: { minHeight: 91 } });
