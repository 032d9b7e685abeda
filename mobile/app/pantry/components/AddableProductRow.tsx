import { memo } from 'react';
import { StyleSheet } from 'react-native';
import type { ProductCardEdge } from '../../products/catalog/productsCatalog';
import { ProductItem } from '../../products/components/ProductItem';
import { isInStock, type StoredPurchase } from '../../products/purchaseRecord';
import { useCurrentPurchase } from '../catalog/useCurrentPurchase';
import { changePurchases, USE_UP } from '../changePurchases';
import { REMOVED } from './PurchaseQuantityButtons';
import { PurchaseRowWithQuantity } from './PurchaseRowWithQuantity';

type Product = ProductCardEdge['node'];

/** The parameters of the product screen. */
export type OpenedProduct = Partial<StoredPurchase> & { product: Product };

type Props = {
  product: Product;
  /** Shown if another product in the list has the same name. */
  brand?: string;
  /** The pantry's purchase of this product. */
  purchase?: StoredPurchase;
  onAdd: (product: Product) => void;
  onOpen: (node: OpenedProduct) => void;
};

/** A product with an "add" button or, while the pantry contains it, with its quantity. */
export const AddableProductRow = memo(function AddableProductRow({
  product,
  brand,
  purchase,
  onAdd,
  onOpen,
}: Props) {
  const current = useCurrentPurchase(purchase ?? {});

  const remove = () => {
    // If there are several packages, the next one soon takes the place of this one.
    if (purchase) changePurchases([purchase.id], USE_UP, { undo: REMOVED });
  };

  if (purchase && isInStock(current)) {
    return (
      <PurchaseRowWithQuantity
        expirationText
        imageWidth={60}
        largeImageFile={product.largeImageFile}
        productName={product.productName}
        onRemoveReplace={remove}
        purchase={{ node: { ...current, product } }}
        style={styles.asHighAsProduct}
        titleStyle={{ fontSize: 16, lineHeight: 21 }}
      />
    );
  }

  return (
    <ProductItem
      addButton
      brand={brand}
      onAdd={() => {
        onAdd(product);
      }}
      onOpen={() => onOpen({ product })}
      product={product}
    />
  );
});

// Keeps the row's height when the quantity replaces the button, so that the next rows don't move.
const styles = StyleSheet.create({ asHighAsProduct: { minHeight: 91 } });
