import { memo } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getSubstitutedProduct, withSlItemUnitForCartItems } from '../../carts/cartItems';
import type { ComparedItemEdge } from '../../carts/catalog/cartsCatalog';
import { Badge } from '../../components/pictures/Badge';
import { CustomImage } from '../../components/pictures/CustomImage';
import { Loading } from '../../components/waiting/Loading';
import type { RootState } from '../../core/store/state';
import { GROUND_GRAY, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getProductImage } from '../../core/utils/images';
import { getShoppingState } from '../../shoppingList/shoppingState';

type Props = {
  line: ComparedItemEdge;
  storeName: string;
  onOpen: (line: ComparedItemEdge) => void;
};

/** The product that a store offers for a food, with its price. */
const OfferedLine = memo(function OfferedLine({ line, storeName, onOpen }: Props) {
  const { id, product, price, quantity, inTheCart } = line.node;
  const isSwapping = useSelector((state: RootState) => getShoppingState(state).swappingItemIds[id]);
  if (isSwapping) {
    return (
      <View style={styles.square}>
        <Loading size="small" spinner />
      </View>
    );
  }
  const [{ pricePerUnit }] = withSlItemUnitForCartItems([line]);
  const priceOfOne = `$${((price ?? 0) / (quantity || 1)).toFixed(2)}`;
  return (
    <TouchableOpacity
      accessibilityLabel={[
        product?.productName,
        quantity > 1 && quantity,
        priceOfOne,
        pricePerUnit,
        storeName,
      ]
        .filter(Boolean)
        .join(', ')}
      accessibilityRole="button"
      onPress={() => onOpen(line)}
      style={[styles.offer, !inTheCart && styles.removed]}
    >
      <View>
        <CustomImage
          resizeMode="contain"
          source={{ uri: getProductImage(product) }}
          style={styles.picture}
        />
        {!!getSubstitutedProduct(line) && (
          <View style={styles.info}>
            <Text style={styles.infoText}>i</Text>
          </View>
        )}
      </View>
      <View style={styles.line}>
        {quantity > 1 && <Badge noFloat number={quantity} />}
        <Text style={styles.price}>{priceOfOne}</Text>
      </View>
      <Text style={styles.perUnit}>{pricePerUnit ?? ' '}</Text>
    </TouchableOpacity>
  );
});

type CellProps = Partial<Props> &
  Omit<Props, 'line'> & {
    /** Set if the food was written since the cart was read, so that nobody knows what the store has. */
    isNew: boolean;
  };

/** The cell for one store in the comparison of carts. */
export const ComparedLine = ({ line, isNew, ...offered }: CellProps) =>
  line ? (
    <OfferedLine {...offered} line={line} />
  ) : (
    <View style={styles.square}>
      <Text style={styles.missing}>{isNew ? 'NEW ON YOUR LIST' : 'NOT AVAILABLE'}</Text>
    </View>
  );

const styles = StyleSheet.create({
  square: {
    alignItems: 'center',
    backgroundColor: GROUND_GRAY,
    borderRadius: 8,
    minHeight: 60,
    justifyContent: 'center',
    padding: 4,
    width: 60,
  },
  missing: { color: TEXT_SOFT, fontFamily: 'Lato-Bold', fontSize: 9, textAlign: 'center' },
  offer: { alignItems: 'center', gap: 4 },
  removed: { opacity: 0.4 },
  picture: { height: 60, width: 60 },
  info: {
    alignItems: 'center',
    backgroundColor: THEME_GREEN,
    borderColor: 'white',
    borderRadius: 10,
    borderWidth: 2,
    bottom: -4,
    minHeight: 20,
    justifyContent: 'center',
    position: 'absolute',
    right: -6,
    minWidth: 20,
  },
  infoText: TEXTS.mark,
  line: { alignItems: 'center', flexDirection: 'row', gap: 5 },
  price: TEXTS.label,
  perUnit: { ...TEXTS.detail, minHeight: 16 },
});
