import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useState } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { IconButton } from '../../components/buttons/IconButton';
import { CustomImage } from '../../components/pictures/CustomImage';
import { THEME_GREEN } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { addingLabel, removalLabel } from '../../core/utils/buttonLabels';
import { getProductImage } from '../../core/utils/images';

type ListedProduct = { id: string; productName: string; largeImageFile?: string | null };

/** Resolves to a truthy value when the shopping list was changed. */
type ListChange = Promise<string | boolean>;

type ListToggleProps = {
  product: ListedProduct;
  /** The id of the list item with this product. */
  slItemId?: string;
  addProductToShoppingList?: (productId: string) => ListChange;
  removeProductFromShoppingList?: (itemId: string) => ListChange;
};

/** Adds the product to the shopping list, or removes it. */
function ListToggle({
  product,
  slItemId,
  addProductToShoppingList,
  removeProductFromShoppingList,
}: ListToggleProps) {
  // The user's latest choice, which is shown until the list has changed.
  const [choice, setChoice] = useState<boolean>();
  const [knownItemId, setKnownItemId] = useState(slItemId);
  if (slItemId !== knownItemId) {
    setKnownItemId(slItemId);
    setChoice(undefined);
  }
  const isOnList = choice ?? !!slItemId;

  const toggle = async () => {
    if (isOnList && !slItemId) return;
    setChoice(!isOnList);
    const hasChanged =
      isOnList && slItemId
        ? await removeProductFromShoppingList?.(slItemId)
        : await addProductToShoppingList?.(product.id);
    if (!hasChanged) setChoice(undefined);
  };

  return (
    <TouchableOpacity
      accessibilityLabel={(isOnList ? removalLabel : addingLabel)(
        product.productName,
        'shopping list',
      )}
      accessibilityRole="button"
      hitSlop={10}
      onPress={() => void toggle()}
      style={styles.toggle}
    >
      {isOnList ? (
        <FontAwesome color={THEME_GREEN} name="check-circle" size={34} />
      ) : (
        <View style={styles.ring}>
          <FontAwesome color={THEME_GREEN} name="plus" size={15} />
        </View>
      )}
    </TouchableOpacity>
  );
}

type Props<Product extends ListedProduct> = Omit<ListToggleProps, 'product'> & {
  product: Product;
  /** Shown if another product in the list has the same name. */
  brand?: string;
  onOpen?: (product: Product) => void;
  /** Shows a button that adds the product to the shopping list or removes it. */
  shopping?: boolean;
  addButton?: boolean;
  onAdd?: (product: Product) => void;
  error?: boolean;
};

/** A product in a list, with a button to add it. */
export const ProductItem = <Product extends ListedProduct>({
  product,
  brand,
  onOpen,
  shopping,
  addButton,
  onAdd,
  error,
  ...list
}: Props<Product>) => (
  <View style={styles.row}>
    <TouchableOpacity
      accessibilityRole={onOpen ? 'button' : undefined}
      activeOpacity={1}
      disabled={!onOpen}
      onPress={() => onOpen?.(product)}
      style={styles.product}
    >
      <CustomImage
        resizeMode="contain"
        source={{ uri: getProductImage(product) }}
        style={styles.picture}
      />
      <View style={FILLS_ROW}>
        <Text numberOfLines={2} style={styles.name}>
          {product.productName}
        </Text>
        {!!brand && <Text style={TEXTS.detail}>{brand}</Text>}
      </View>
    </TouchableOpacity>
    {addButton && (
      <IconButton
        color={THEME_GREEN}
        label={`Add ${product.productName}`}
        name="plus-circle"
        onPress={() => onAdd?.(product)}
        size={29}
        style={styles.add}
      />
    )}
    {shopping && <ListToggle {...list} product={product} />}
    {error && (
      <View accessibilityLabel="Not added" accessible style={styles.error}>
        <Text style={styles.errorText}>i</Text>
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  row: { ...LINED_ROW, backgroundColor: 'white', paddingLeft: 20 },
  product: { alignItems: 'center', flex: 1, flexDirection: 'row', gap: 15, paddingVertical: 15 },
  picture: { height: 60, width: 60 },
  name: { ...TEXTS.name, lineHeight: 21 },
  add: { alignItems: 'center', marginLeft: 50, marginRight: 19, width: 25 },
  toggle: {
    alignItems: 'center',
    height: 34,
    justifyContent: 'center',
    marginHorizontal: 15,
    width: 30,
  },
  ring: {
    alignItems: 'center',
    borderColor: THEME_GREEN,
    borderRadius: 15,
    borderWidth: 2,
    height: 30,
    justifyContent: 'center',
    paddingTop: 1,
    width: 30,
  },
  error: {
    alignItems: 'center',
    backgroundColor: '#E73147',
    borderRadius: 12.5,
    minHeight: 25,
    justifyContent: 'center',
    marginRight: 15,
    minWidth: 25,
  },
  errorText: TEXTS.onColor,
});
