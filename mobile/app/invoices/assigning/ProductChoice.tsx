import { StyleSheet, Text, View } from 'react-native';
import { IconButton } from '../../components/buttons/IconButton';
import { CustomImage } from '../../components/pictures/CustomImage';
import { THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getProductImage } from '../../core/utils/images';
import { getProductQuantity } from '../../core/utils/productSize';
import type { AssignedProduct } from '../receiptLine';

type Props = {
  product: AssignedProduct;
  /** Without it, the product is only displayed. */
  onSelect?: () => void;
  /** The product would replace the line's present one. */
  isSwap?: boolean;
};

/** A product that the user can choose for a receipt line. */
export function ProductChoice({ product, onSelect, isSwap }: Props) {
  const size = getProductQuantity(product);
  return (
    <View style={styles.row}>
      <CustomImage
        resizeMode="contain"
        source={{ uri: getProductImage(product) }}
        style={styles.picture}
      />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={TEXTS.label}>
          {product.productName}
        </Text>
        {!!size && <Text style={TEXTS.detail}>{size}</Text>}
      </View>
      {onSelect && (
        <IconButton
          color={THEME_GREEN}
          label={`Choose ${product.productName}`}
          name={isSwap ? 'exchange' : 'plus-circle'}
          onPress={onSelect}
          size={24}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    flexDirection: 'row',
    gap: 12,
    paddingHorizontal: 20,
    paddingVertical: 8,
  },
  picture: { borderRadius: 8, height: 50, width: 50 },
  texts: { flex: 1, gap: 2 },
});
