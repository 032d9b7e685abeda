import FontAwesome from '@expo/vector-icons/FontAwesome';
import { NO_BRAND } from 'backend/schema/words';
import { StyleSheet, Text, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { Rating } from '../../components/pictures/Rating';
import type { HeldProduct } from '../../core/navigation/routeParams';
import { LINE_GRAY, TEXT_DARK, TEXT_SOFT } from '../../core/theme/colors';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { getProductQuantity } from '../../core/utils/productSize';
import { formatAvailableQuantity } from '../../core/utils/units';
import type { Product } from '../catalog/productsCatalog';
import { isInStock, type PurchaseEdge } from '../purchaseRecord';

type NamedProduct = Pick<HeldProduct, 'productName'> &
  Partial<
    Pick<
      Product,
      | 'brand'
      | 'weight'
      | 'averageRating'
      | 'numberOfReviews'
      | 'quantityInGramsOrMl'
      | 'defaultUnit'
    >
  >;

type Props = {
  product?: NamedProduct | null;
  /** Null if the household has none. Undefined as long as that is unknown. */
  purchase?: PurchaseEdge | null;
  /** How much of the product all its packages in the pantry are. */
  quantityInPantry: number;
  onAddTo?: () => void;
};

function describeStatus(purchase: Props['purchase']) {
  if (purchase === undefined) return ' ';
  return purchase && isInStock(purchase.node) ? 'IN YOUR PANTRY' : 'NOT IN YOUR PANTRY';
}

/** Shows the product's name and details, and the household's quantity. */
export function ProductMeta({ product, purchase, quantityInPantry, onAddTo }: Props) {
  if (!product) return null;
  const { brand, productName, weight, averageRating, numberOfReviews } = product;
  return (
    <View style={styles.block}>
      <View style={styles.row}>
        <Text style={styles.brand}>{brand !== NO_BRAND && brand}</Text>
        <Text style={styles.size}>{getProductQuantity(product) || weight || ' '}</Text>
      </View>
      <Text accessibilityRole="header" style={styles.name}>
        {productName}
      </Text>
      {!!averageRating && (
        <View style={styles.rating}>
          <Rating color="#666" rating={averageRating} size={19} spacing={4} />
          <Text style={styles.reviews}>{numberOfReviews}</Text>
        </View>
      )}
      <View style={styles.row}>
        <View style={styles.pantry}>
          {quantityInPantry > 0 && (
            <Text style={styles.quantity}>{formatAvailableQuantity(quantityInPantry)}</Text>
          )}
          <Text style={styles.status}>{describeStatus(purchase)}</Text>
        </View>
        {onAddTo && (
          <ThemeButton
            icon={<FontAwesome color="white" name="plus" size={16} />}
            iconStyle={styles.plus}
            onPress={onAddTo}
            style={styles.addTo}
            text="Add To"
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  block: {
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 5,
    gap: 10,
    paddingBottom: 15,
    paddingHorizontal: 20,
    paddingTop: 10,
  },
  row: { alignItems: 'center', flexDirection: 'row', gap: 10 },
  brand: { ...TEXTS.label, ...FILLS_ROW },
  size: TEXTS.note,
  name: { ...TEXTS.title, lineHeight: 26 },
  rating: { alignItems: 'center', flexDirection: 'row', gap: 6 },
  reviews: { ...TEXTS.label, color: TEXT_SOFT },
  pantry: { flex: 1, gap: 2 },
  quantity: TEXTS.title,
  status: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 12 },
  addTo: {
    flexGrow: 0,
    flexShrink: 0,
    marginTop: 0,
    minHeight: 50,
    minWidth: 118,
    paddingHorizontal: 14,
    width: 'auto',
  },
  plus: { marginRight: 8 },
});
