/*
 * Draws a sheet for one product of a compared cart. It receives only ids and reads the cart and
 * the line from the loaded data on each render, so that it shows the current quantity and price
 * after a change. If the product replaces one on the shopping list, both are shown side by side in
 * place of the single picture. Removing the product closes the sheet, and so do the two buttons,
 * which then lead on to another screen.
 */
import { StyleSheet, Text, View } from 'react-native';
import { getSubstitutedProduct } from '../../carts/cartItems';
import type { ComparedItemEdge } from '../../carts/catalog/cartsCatalog';
import { useCartsDetails } from '../../carts/catalog/useCarts';
import { ShoppingCartProductQuantityButtons } from '../../carts/components/ShoppingCartProductQuantityButtons';
import { ThemeButton, ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { CustomImage } from '../../components/pictures/CustomImage';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { NavigationService } from '../../core/navigation/navigationService';
import { useSheet } from '../../core/sheets';
import { TEXTS } from '../../core/theme/texts';
import { getProductImage } from '../../core/utils/images';
import { usePurchasesOfProduct } from '../../products/catalog/usePurchasesOfProducts';
import { ProductMeta } from '../../products/components/ProductMeta';
import { isInStock, quantityInPantry } from '../../products/purchaseRecord';
import { useShoppingList } from '../../shoppingList/catalog/useShoppingList';
import { type OpenedLine, useOpenedLine } from '../useOpenedLine';
import { Allergens } from './Allergens';
import { DiscountTag } from './DiscountTag';
import { Substitution } from './SubstitutedProductModal';

type Product = NonNullable<ComparedItemEdge['node']['product']>;

/** Also tells what the pantry has of the product. */
function ComparedProduct({ product }: { product: Product }) {
  // Three results are told apart: undefined while the purchases are loading, null when none of
  // them is in stock, and otherwise the first one that is. The quantity, in contrast, is computed
  // from an empty list during loading.
  const { purchases } = usePurchasesOfProduct(product.id);
  const inPantry = purchases && (purchases.find(({ node }) => isInStock(node)) ?? null);
  return (
    <ProductMeta
      product={product}
      purchase={inPantry}
      quantityInPantry={quantityInPantry(purchases ?? [])}
    />
  );
}

/**
 * Shows one product of a compared cart, and lets the user change its quantity, remove or swap it.
 */
export function CompareCartsProductPreviewModal(opened: OpenedLine) {
  const { closeSheet } = useSheet();
  const { data } = useCartsDetails();
  // Found by id on each render, so the sheet works with the cart as it is now, not as it was when
  // tapped.
  const cart = data?.shoppingCarts.edges.find(({ node }) => node.id === opened.cartId)?.node;
  // Keeps two cases apart: undefined means that the details haven't loaded, null that they have
  // but the cart isn't among them.
  const line = useOpenedLine(data && (cart ?? null), opened.slItemIds);
  const product = line?.node.product;
  // If this yields no list, `wanted` stays undefined and the sheet shows the plain picture. The
  // hook stands above the early return, as hooks must run on each render.
  const listed = useShoppingList('cache-only').data?.shoppingList?.shoppinglistitemSet.edges;
  // Keeps an empty panel that can still be closed by pressing outside, both while loading and when
  // the cart, the line or its product is gone.
  if (!cart || !line || !product)
    return <BottomPanel onPressOutside={closeSheet}>{null}</BottomPanel>;

  const substitutedId = getSubstitutedProduct(line)?.id;
  // List items can lack a product, so that is checked before comparing. Without it, a line with no
  // substitution would have an undefined id on both sides and match such an item.
  const wanted = listed
    ?.map(({ node }) => node.product)
    .find(listedProduct => listedProduct && listedProduct.id === substitutedId);
  const { price, discount, allergens } = line.node;
  return (
    <BottomPanel onPressOutside={closeSheet} scrolls>
      {wanted ? (
        <Substitution
          labels={['ORIGINAL', 'SUBSTITUTE']}
          offered={product}
          wanted={wanted}
          words="SUBSTITUTED FOR"
        />
      ) : (
        <CustomImage
          resizeMode="contain"
          source={{ uri: getProductImage(product) }}
          style={styles.picture}
        />
      )}
      <ComparedProduct product={product} />
      <View style={styles.allergens}>
        <Allergens allergens={allergens} />
      </View>
      <View style={styles.line}>
        <Text style={styles.price}>{`$${(price ?? 0).toFixed(2)}`}</Text>
        <DiscountTag discount={discount} />
        <View style={styles.space} />
        <ShoppingCartProductQuantityButtons
          cart={cart}
          cartItem={line}
          onRemove={closeSheet}
          showsZero
        />
      </View>
      <View style={styles.buttons}>
        <ThemeButtonOutline
          onPress={() => {
            // The sheet is closed first, so that it isn't left open over the next screen.
            closeSheet();
            // Hands on the same ids the sheet was opened with, not the line itself.
            NavigationService.navigate('SwapProductContainer', opened);
          }}
          style={styles.button}
          text="Swap Product"
        />
        <ThemeButton
          onPress={() => {
            closeSheet();
            // The product is wrapped in a `node`, the shape of a cart line, as the route
            // parameter.
            NavigationService.navigate('ProductContainer', { node: { product } });
          }}
          style={styles.button}
          text="View Details"
        />
      </View>
    </BottomPanel>
  );
}
CompareCartsProductPreviewModal.displayName = 'CompareCartsProductPreviewModal';

const styles = StyleSheet.create({
  picture: { alignSelf: 'center', height: 180, marginVertical: 20, width: 180 },
  line: {
    alignItems: 'center',
    flexDirection: 'row',
    gap: 10,
    paddingHorizontal: 20,
    paddingVertical: 14,
  },
  allergens: { paddingHorizontal: 20, paddingTop: 12 },
  price: TEXTS.title,
  space: { flex: 1 },
  buttons: { flexDirection: 'row', gap: 12, paddingBottom: 20, paddingHorizontal: 20 },
  button: { width: 'auto' },
});
