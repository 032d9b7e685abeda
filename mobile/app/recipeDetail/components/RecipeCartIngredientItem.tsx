import { Image, StyleSheet, Text, View } from 'react-native';
import { CustomImage } from '../../components/pictures/CustomImage';
import { LINE_GRAY, TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getProductImage } from '../../core/utils/images';
import { getDollars } from '../../core/utils/numbers';
import type { CartIngredient } from '../../ingredients/cartIngredients';
import { openIngredientSheet } from '../../ingredients/openIngredientSheet';
import type { HeldIngredients } from '../../pantry/heldIngredients';
import type { RecipeIngredientEdge } from '../../recipes/catalog/recipesCatalog';
import { IngredientRow } from './IngredientRow';

type Props = {
  recipe: { id: string };
  recipeIngredient: RecipeIngredientEdge;
  cartItem: CartIngredient<RecipeIngredientEdge>['node']['cartItem'];
  shoppingCartId?: string;
  /** The household's purchases of the same food. */
  householdIngredient?: HeldIngredients[string];
  scaleFactor?: number;
  /** Called instead of opening the ingredient's sheet. */
  onOpen?: () => void;
  showLinkIcon?: boolean;
  disabled?: boolean;
};

/** An ingredient that a product in the shopping cart covers. */
export function RecipeCartIngredientItem({
  recipe,
  cartItem,
  householdIngredient,
  shoppingCartId,
  onOpen,
  ...line
}: Props) {
  const { product, quantity, price } = cartItem.node;
  const openSheet = () => {
    if (!shoppingCartId) return;
    openIngredientSheet({
      recipe,
      recipeIngredient: line.recipeIngredient,
      cartItem,
      householdIngredient,
      purchase: householdIngredient?.node.purchase,
      productId: product?.id,
      shouldRenderTabs: true,
    });
  };
  return (
    <IngredientRow
      {...line}
      left={
        <View>
          <CustomImage source={{ uri: getProductImage(product) }} style={styles.picture} />
          <View style={[styles.badge, styles.count]}>
            <Text style={styles.countText}>{quantity || ''}</Text>
          </View>
          {!!householdIngredient && (
            <View style={[styles.badge, styles.held]}>
              <Image
                source={require('../../../assets/icons/products/pantry-thin.png')}
                style={styles.pantry}
              />
              <Text style={styles.heldText}>{householdIngredient.node?.exactMatchCount || 1}</Text>
            </View>
          )}
        </View>
      }
      note={product?.productName}
      onPress={onOpen ?? openSheet}
    >
      <Text style={styles.price}>{getDollars(price) || '$0.00'}</Text>
    </IngredientRow>
  );
}

const styles = StyleSheet.create({
  picture: { borderRadius: 10, height: 60, width: 60 },
  badge: {
    alignItems: 'center',
    borderRadius: 12,
    bottom: -4,
    flexDirection: 'row',
    minHeight: 24,
    justifyContent: 'center',
    minWidth: 24,
    position: 'absolute',
  },
  count: { backgroundColor: TEXT_DARK, right: -6 },
  countText: TEXTS.mark,
  held: {
    backgroundColor: 'white',
    borderColor: LINE_GRAY,
    borderWidth: 1,
    gap: 2,
    left: -8,
    paddingHorizontal: 5,
  },
  heldText: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 11 },
  pantry: { height: 14, tintColor: TEXT_DARK, width: 14 },
  price: TEXTS.small,
});
