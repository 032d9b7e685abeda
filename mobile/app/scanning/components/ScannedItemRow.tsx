import { type ReactNode, useEffect, useState } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { CustomImage } from '../../components/pictures/CustomImage';
import { useWhyWaiting } from '../../core/data/unsent';
import { THEME_GREEN } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { getImage, showProductUploadButton } from '../../core/utils/images';
import { useCurrentPurchase } from '../../pantry/catalog/useCurrentPurchase';
import { PurchaseRowWithQuantity } from '../../pantry/components/PurchaseRowWithQuantity';
import { UploadProductImageButton } from '../../products/components/UploadProductImageButton';
import { isInStock, type PurchaseEdge } from '../../products/purchaseRecord';
import { useAvailableSlProducts } from '../../shoppingList/catalog/useProductsOnList';
import { ShoppingListProductQuantityButtons } from '../../shoppingList/components/ShoppingListProductQuantityButtons';
import type { ScannedItem, ScannedProduct } from '../scannedItems';
import { LOOK_UP_FAILED, recordIdOfCode } from '../scans';

const NEXT_DOT_MS = 500;

const CodeRow = ({ children }: { children: ReactNode }) => (
  <View style={styles.row}>
    <Image
      accessible={false}
      source={require('../../../assets/icons/barcode.png')}
      style={styles.barcode}
    />
    {children}
  </View>
);

type CodeProps = { upc: string; onAddNewProduct: () => void };

/** A barcode without a known product, which the user can describe. */
const DescribableRow = ({ title, upc, onAddNewProduct }: CodeProps & { title: string }) => (
  <CodeRow>
    <View style={styles.texts}>
      <Text style={TEXTS.label}>{title}</Text>
      <Text style={TEXTS.detail}>{upc}</Text>
    </View>
    <TouchableOpacity accessibilityRole="button" hitSlop={10} onPress={onAddNewProduct}>
      <Text style={TEXTS.action}>ADD NEW PRODUCT</Text>
    </TouchableOpacity>
  </CodeRow>
);

/** A barcode that is being looked up. */
export function CheckingRow({ upc, onAddNewProduct }: CodeProps) {
  const [dots, setDots] = useState(3);
  const whyWaiting = useWhyWaiting([recordIdOfCode(upc)]);
  useEffect(() => {
    const timer = setInterval(() => setDots(count => (count + 1) % 4), NEXT_DOT_MS);
    return () => clearInterval(timer);
  }, []);
  if (whyWaiting === LOOK_UP_FAILED) {
    return <DescribableRow onAddNewProduct={onAddNewProduct} title={LOOK_UP_FAILED} upc={upc} />;
  }
  return (
    <CodeRow>
      <Text accessibilityLabel={whyWaiting ?? 'Checking UPC'} style={styles.checking}>
        {whyWaiting ?? `Checking UPC${'.'.repeat(dots)}`}
      </Text>
      <Text style={TEXTS.detail}>{upc}</Text>
    </CodeRow>
  );
}

type ListRowProps = {
  product: ScannedProduct;
  isFaded: boolean;
  onOpen: () => void;
  onUploadImage: () => void;
};

/** A product that isn't in the pantry. It can be added to the shopping list. */
function ListRow({ product, isFaded, onOpen, onUploadImage }: ListRowProps) {
  const { slItemsProductIds } = useAvailableSlProducts();
  const item = slItemsProductIds[product.id];
  const look = isFaded && !item && styles.faded;
  const lacksPicture = showProductUploadButton(product, product.largeImageFile);
  return (
    <View style={styles.row}>
      {lacksPicture && (
        <UploadProductImageButton
          color={THEME_GREEN}
          onUpload={onUploadImage}
          product={product}
          small
          style={styles.picture}
        />
      )}
      <TouchableOpacity accessibilityRole="button" onPress={onOpen} style={styles.product}>
        {!lacksPicture && (
          <CustomImage
            resizeMode="contain"
            source={{ uri: getImage(product.largeImageFile) }}
            style={[styles.picture, look]}
          />
        )}
        <Text numberOfLines={2} style={[styles.name, look]}>
          {product.productName}
        </Text>
      </TouchableOpacity>
      <ShoppingListProductQuantityButtons
        condense
        item={item}
        productId={product.id}
        productName={product.productName}
      />
    </View>
  );
}

type Props = {
  item: ScannedItem;
  /**
   * Fades products that have been removed from the pantry, unless they are on the shopping list.
   */
  isFaded: boolean;
  onOpen: (purchase: PurchaseEdge) => void;
  onAddNewProduct: (code: string) => void;
  onUploadImage: () => void;
};

/** The row of a scanned barcode: a purchase in the pantry, a product to buy, or an unknown code. */
export function ScannedItemRow({ item, isFaded, onOpen, onAddNewProduct, onUploadImage }: Props) {
  const { product, scannedUpc } = item;
  // A purchase that the user removes here becomes a product to buy.
  const purchase = useCurrentPurchase(item.purchase ?? {});
  if (!product) {
    const add = () => onAddNewProduct(scannedUpc);
    return <DescribableRow onAddNewProduct={add} title="Not found" upc={scannedUpc} />;
  }
  if (!isInStock(purchase)) {
    const open = () => onOpen({ node: { product } });
    return (
      <ListRow isFaded={isFaded} onOpen={open} onUploadImage={onUploadImage} product={product} />
    );
  }
  return (
    <PurchaseRowWithQuantity
      largeImageFile={product.largeImageFile}
      onUploadImage={onUploadImage}
      productName={product.productName}
      purchase={{ node: purchase }}
      uploadImage
    />
  );
}

const styles = StyleSheet.create({
  row: { ...LINED_ROW, gap: 12, minHeight: 76, paddingHorizontal: 20, paddingVertical: 8 },
  barcode: { height: 28, width: 28 },
  checking: { ...TEXTS.label, ...FILLS_ROW },
  texts: { flex: 1, gap: 3 },
  product: { alignItems: 'center', flex: 1, flexDirection: 'row', gap: 12 },
  picture: { height: 60, width: 60 },
  name: { ...TEXTS.label, ...FILLS_ROW },
  faded: { opacity: 0.5 },
});
