import { useLatestCallback } from '../components/hooks/useLatestCallback';
import { track } from '../core/analytics/track';
import { NavigationService } from '../core/navigation/navigationService';
import type { ScreenProps } from '../core/navigation/routeParams';
import { openSheet } from '../core/sheets';
import { getProductImage } from '../core/utils/images';
import { MutatePurchaseModal } from '../pantry/components/MutatePurchaseModal';
import { getExpirationWindow } from '../pantry/expiration';
import { isConsumed, isInStock } from '../products/purchaseRecord';
import { ProductOptionsModal } from './components/ProductOptionsModal';
import type { ProductChanges } from './useProductChanges';
import type { ShownProduct } from './useShownProduct';

type Offered = ProductChanges & { toggleFavorite: () => void };

/** Returns the functions that open the sheets and forms of a product's screen. */
export function useProductSheets(
  { opened, product, purchase, listItem }: ShownProduct,
  { addToPantry, useUp, addToShoppingList, removeFromShoppingList, ...offered }: Offered,
  navigation: ScreenProps<'ProductContainer'>['navigation'],
) {
  const openExpirationDate = useLatestCallback(() => {
    if (!purchase) return;
    const sheet = (
      <MutatePurchaseModal
        expirationData={product && getExpirationWindow(product)}
        imageUri={getProductImage(product ?? opened)}
        purchase={purchase}
      />
    );
    openSheet(sheet);
    track('OPEN_PRODUCT_EXPIRATION');
  });

  const editProduct = useLatestCallback(() =>
    navigation.navigate('CreateProductContainer', { product, hideTabNav: true }),
  );

  const editPictures = useLatestCallback(() => {
    if (!product) return;
    navigation.navigate('CreateProductUploadImagesContainer', {
      node: { product },
      product,
      hideTabNav: true,
      onBack: NavigationService.goBack,
    });
  });

  const openOptions = ({ addTo = false } = {}) => {
    const sheet = (
      <ProductOptionsModal
        addProductToPlan={offered.addToPlan}
        addTo={addTo}
        addToShoppingList={addToShoppingList}
        isConsumed={!purchase || isConsumed(purchase.node)}
        isInPantry={Boolean(purchase && isInStock(purchase.node))}
        isInShoppingList={Boolean(listItem)}
        isRead={Boolean(product)}
        onCreatePurchase={addToPantry}
        onEditExpDate={openExpirationDate}
        onEditProduct={editProduct}
        onEditProductImages={editPictures}
        onRemovePurchase={useUp}
        product={product ?? opened}
        purchase={purchase?.node}
        removeFromShoppingList={removeFromShoppingList}
        toggleFavorite={offered.toggleFavorite}
      />
    );
    openSheet(sheet);
    track('OPEN_PRODUCT_OPTIONS_MODAL');
  };

  return { openOptions, openExpirationDate };
}
