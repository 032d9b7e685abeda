import { useContext } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { getSlItemIds } from '../../carts/cartItems';
import type { ShoppingCartItemEdge } from '../../carts/catalog/cartsCatalog';
import { SetDefaultStoreModal } from '../../carts/components/SetDefaultStoreModal';
import { ShoppingCartProductQuantityButtons } from '../../carts/components/ShoppingCartProductQuantityButtons';
import { useEnterZip } from '../../carts/components/useEnterZip';
import { useFullDefaultCart } from '../../carts/defaultCart';
import { swapProduct } from '../../carts/swapProduct';
import { ThemeButton, ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { ZipCodeLink } from '../../components/buttons/ZipCodeLink';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { CustomImage } from '../../components/pictures/CustomImage';
import { useCloseWhenGone } from '../../components/sheets/useCloseWhenGone';
import { NavigationService } from '../../core/navigation/navigationService';
import { onceBack } from '../../core/navigation/onceBack';
import { openSheet, openSheetAbove, SheetContent, useSheet } from '../../core/sheets';
import { GROUND_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getProductImage } from '../../core/utils/images';
import type { Maybe } from '../../core/utils/maybe';
import { inDollars } from '../../core/utils/numbers';
import { shortenTitleWithDots } from '../../core/utils/text';
import { getShoppingCartItemFromIngreident } from '../cartIngredients';
import type { RecipeLine } from '../recipeLine';
import { RecipeLineRow } from './RecipeLineRow';
import { ReportMatchButton } from './ReportMatchButton';
import { priceOf, StoreCandidates, type StoreProduct } from './StoreCandidates';

type Props = {
  recipeIngredient: { node: RecipeLine };
  /** The cart item that the recipe's screen showed. It counts until the cart is known. */
  cartItem: ShoppingCartItemEdge;
  /** The purchase in the pantry for the same ingredient. */
  purchase?: Maybe<{ product?: Maybe<{ id: string }> }>;
  selectedSwapStoreItem?: StoreProduct;
  onSelectSwapStoreItem: (product?: StoreProduct) => void;
  isCompact?: boolean;
};

/**
 * Returns the cart and its present item for the ingredient. The sheet closes when there is none.
 */
function useCartLine({ recipeIngredient, cartItem }: Props) {
  const cart = useFullDefaultCart()?.node;
  const line = getShoppingCartItemFromIngreident({ shoppingCart: cart, recipeIngredient });
  useCloseWhenGone(!!cart && !line, 'The item is no longer in your cart');
  return { cart, line: line ?? cartItem };
}

function StoreBanner({ name = '', disabled }: { name?: string | null; disabled: boolean }) {
  const { zipCode } = useEnterZip();
  const chooseStore = () =>
    openSheetAbove(<SetDefaultStoreModal customNav={() => {}} noAutoSelect promptZip />);
  return (
    <View style={styles.banner}>
      <Text numberOfLines={1} style={styles.bannerText}>{`Shopping At ${name}`}</Text>
      <ZipCodeLink disabled={disabled} onPress={chooseStore} zipCode={zipCode} />
    </View>
  );
}

/** Shows the product in the cart for a recipe's ingredient, and other products of the store. */
export function RecipeCartIngredientModal(props: Props) {
  const { recipeIngredient, purchase, isCompact } = props;
  const { selectedSwapStoreItem: candidate, onSelectSwapStoreItem } = props;
  const sheet = useContext(SheetContent);
  const { closeSheet } = useSheet();
  const { cart, line } = useCartLine(props);
  const storeName = cart?.store.name ?? '';
  const { id, product, price } = line.node;

  const confirmSwap = useOneAtATime(async () => {
    if (!cart || !candidate) return;
    await swapProduct({
      cartId: cart.id,
      itemId: id,
      productId: candidate.id,
      price: priceOf(candidate),
      retailerOfferid: candidate.retailerOfferid,
    });
    onSelectSwapStoreItem(undefined);
  });

  const openProduct = () => {
    closeSheet();
    if (candidate) NavigationService.navigate('ProductContainer', { node: { product: candidate } });
  };

  const searchStore = () => {
    if (!cart) return;
    closeSheet();
    onceBack(() => openSheet(sheet));
    NavigationService.navigate('SwapProductContainer', {
      cartId: cart.id,
      slItemIds: getSlItemIds(line),
    });
  };

  return (
    <>
      <StoreBanner disabled={!!candidate} name={storeName} />
      <RecipeLineRow line={recipeIngredient.node} />
      <View style={styles.line}>
        <CustomImage source={{ uri: getProductImage(product) }} style={styles.picture} />
        <View style={styles.words}>
          <Text style={styles.title}>Shopping Cart</Text>
          <Text style={styles.productName}>
            {shortenTitleWithDots(product?.productName ?? '', 30)}
          </Text>
          <Text style={styles.price}>{inDollars(price ?? 0)}</Text>
        </View>
        {!candidate && !!cart && (
          <ShoppingCartProductQuantityButtons cart={cart} cartItem={line} key={id} />
        )}
      </View>
      <StoreCandidates
        cart={cart}
        food={recipeIngredient.node.coreIngredient?.name ?? ''}
        isCompact={isCompact}
        onSelect={onSelectSwapStoreItem}
        productId={product?.id}
        selectedId={candidate?.id}
      />
      <View style={styles.buttons}>
        {candidate ? (
          <>
            <ThemeButton onPress={confirmSwap} text="Confirm Swap" wide />
            <ThemeButtonOutline onPress={openProduct} text="View Product Details" wide />
          </>
        ) : (
          <>
            <ThemeButtonOutline onPress={searchStore} text={`Search ${storeName}`} wide />
            <ReportMatchButton
              line={recipeIngredient.node}
              productId={purchase?.product?.id ?? product?.id}
            />
          </>
        )}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  banner: {
    alignItems: 'center',
    backgroundColor: GROUND_GRAY,
    flexDirection: 'row',
    gap: 10,
    justifyContent: 'space-between',
    paddingHorizontal: 20,
    paddingVertical: 10,
  },
  bannerText: { ...TEXTS.label, flexShrink: 1 },
  line: { alignItems: 'center', flexDirection: 'row', paddingHorizontal: 20, paddingVertical: 10 },
  picture: { borderRadius: 10, height: 80, width: 80 },
  words: { flex: 1, gap: 4, marginLeft: 15 },
  title: TEXTS.label,
  productName: TEXTS.aside,
  price: TEXTS.label,
  buttons: { paddingHorizontal: 20 },
});
