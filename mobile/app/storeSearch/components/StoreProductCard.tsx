import type { ReactNode } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import type { ShoppingCartItemEdge, StoreProductEdge } from '../../carts/catalog/cartsCatalog';
import { CustomImage } from '../../components/pictures/CustomImage';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getProductImage, largePicture } from '../../core/utils/images';
import { getProductQuantity } from '../../core/utils/productSize';

export type StoreProduct = Pick<
  StoreProductEdge['node'],
  | 'id'
  | 'productName'
  | 'largeImageFile'
  | 'price'
  | 'targetPrice'
  | 'weight'
  | 'quantityInGramsOrMl'
  | 'defaultUnit'
>;

type Props = {
  product: StoreProduct;
  /** The cart item with this product. Its price is for the whole quantity. */
  line?: ShoppingCartItemEdge;
  onOpen: () => void;
  /** The buttons that add the product to the cart. */
  children: ReactNode;
};

/** A product of a store. It fills the width of its place in a grid or a row. */
export function StoreProductCard({ product, line, onOpen, children }: Props) {
  const price = line?.node.inTheCart ? line.node.price : product.price || product.targetPrice;
  const size = getProductQuantity(product) || product.weight;
  return (
    <View style={styles.card}>
      <TouchableOpacity accessibilityRole="button" onPress={onOpen} style={styles.product}>
        <View style={styles.box}>
          <CustomImage
            resizeMode="contain"
            source={{ uri: largePicture(getProductImage(product)) }}
            style={styles.picture}
          />
        </View>
        <View style={styles.line}>
          <Text style={styles.price}>{`$${(price ?? 0).toFixed(2)}`}</Text>
          {!!size && <Text style={styles.size}>{size}</Text>}
        </View>
        <Text numberOfLines={2} style={styles.name}>
          {product.productName}
        </Text>
      </TouchableOpacity>
      <View pointerEvents="box-none" style={styles.buttons}>
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 8 },
  // Overlaps the upper right corner of the picture.
  buttons: { height: 40, left: 14, position: 'absolute', right: 14, top: 14 },
  product: { gap: 6 },
  box: {
    alignItems: 'center',
    borderColor: LINE_GRAY,
    borderRadius: 10,
    borderWidth: 1,
    height: 150,
    justifyContent: 'center',
  },
  picture: { height: 110, width: 110 },
  line: { alignItems: 'baseline', flexDirection: 'row', gap: 8, justifyContent: 'space-between' },
  price: TEXTS.name,
  size: TEXTS.detail,
  name: TEXTS.label,
});
