import type { ReactNode } from 'react';
import {
  type StyleProp,
  StyleSheet,
  Text,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { CustomImage } from '../../components/pictures/CustomImage';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getProductImage } from '../../core/utils/images';
import type { Maybe } from '../../core/utils/maybe';
import { getProductQuantity } from '../../core/utils/productSize';
import {
  ProductQuantityButtons,
  type ProductQuantityButtonsProps,
} from '../../shoppingList/components/ProductQuantityButtons';

export type TileProduct = Parameters<typeof getProductQuantity>[0] & {
  id: string;
  productName: string;
  largeImageFile?: Maybe<string>;
  weight?: Maybe<number>;
  price?: Maybe<number>;
  targetPrice?: Maybe<number>;
};

type ProductTileProps<Product extends TileProduct> = Omit<
  ProductQuantityButtonsProps,
  'item' | 'ref'
> & {
  item: Product;
  index: number;
  onOpen: (product: Product, index: number) => void;
  /** Shows the product's price, if known. */
  price?: boolean;
  imageContainerStyle?: StyleProp<ViewStyle>;
  /** Hides the box around the picture. */
  noImageWrap?: boolean;
  /** Replaces the buttons that add the product to a plan or list. */
  renderQuantityButtons?: (product: Product) => ReactNode;
};

function PriceWeight({ product }: { product: TileProduct }) {
  if (!product.price || !product.targetPrice) return null;
  return (
    <View style={styles.priceLine}>
      <Text style={styles.price}>{`$${product.price.toFixed(2)}`}</Text>
      <Text style={styles.size}>{getProductQuantity(product) || product.weight}</Text>
    </View>
  );
}

/** A product in a row that scrolls sideways, with buttons to add it. */
export function ProductTile<Product extends TileProduct>({
  item,
  index,
  onOpen,
  price,
  style,
  imageContainerStyle,
  noImageWrap,
  renderQuantityButtons,
  ...control
}: ProductTileProps<Product>) {
  return (
    <View style={[styles.tile, style]}>
      <TouchableOpacity
        accessibilityRole="button"
        activeOpacity={0.9}
        onPress={() => onOpen(item, index)}
        style={styles.product}
      >
        <View style={[styles.picture, !noImageWrap && [styles.box, imageContainerStyle]]}>
          <CustomImage
            resizeMode="contain"
            source={{ uri: getProductImage(item) }}
            style={noImageWrap ? styles.picture : styles.boxedPicture}
          />
        </View>
        {price && <PriceWeight product={item} />}
        <Text ellipsizeMode="tail" numberOfLines={2} style={styles.name}>
          {item.productName}
        </Text>
      </TouchableOpacity>
      {renderQuantityButtons ? (
        renderQuantityButtons(item)
      ) : (
        <ProductQuantityButtons {...control} index={index} item={item} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { width: 140 },
  product: { gap: 8 },
  picture: { borderRadius: 10, height: 140, width: 140 },
  box: {
    alignItems: 'center',
    borderColor: LINE_GRAY,
    borderWidth: 1,
    justifyContent: 'center',
  },
  boxedPicture: { height: 110, width: 110 },
  priceLine: { flexDirection: 'row', gap: 8, justifyContent: 'space-between' },
  price: TEXTS.name,
  size: TEXTS.detail,
  name: TEXTS.label,
});
