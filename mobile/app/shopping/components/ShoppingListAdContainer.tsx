import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ErrorBoundary } from '../../components/waiting/ErrorBoundary';
import { track } from '../../core/analytics/track';
import { request } from '../../core/data/send';
import { logError } from '../../core/logging/log';
import { LINE_GRAY } from '../../core/theme/colors';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { uniqueBy } from '../../core/utils/uniqueBy';
import { triggerHapticFeedback } from '../../platform/screen/haptics';
import {
  AD_ZONES,
  type AdvertisedProduct,
  type AdZone,
  createProductAds,
  SHOWS_ADS,
} from '../../platform/services/productAds';
import { ADD_SPONSORED_PRODUCT_TO_SHOPPING_LIST_MUTATION } from '../../shoppingList/catalog/shoppingListChangesCatalog';
import { isOnListAlready } from '../../shoppingList/changes/listChangeMessages';

function useAdZone(displayZoneId: string, onAddToList: (products: AdvertisedProduct[]) => void) {
  const [zone, setZone] = useState<AdZone>();
  const add = useEffectEvent(onAddToList);
  useEffect(() => {
    const ads = createProductAds();
    const findZone = () => {
      const zones = ads.getZones() ?? [];
      const found = [displayZoneId, AD_ZONES.list]
        .map(id => zones.find(zone => zone.id === id))
        .find(Boolean);
      if (!found) return;
      track('SHOPPING_LIST_AD_DISPLAYED');
      setZone(found);
    };
    ads.start({ onZonesRefreshed: findZone, onAddToList: add }).then(findZone).catch(logError);
    return ads.stop;
  }, [displayZoneId]);
  return zone;
}

type Props = { displayZoneId?: string; topBorder?: boolean; bottomBorder?: boolean };

function AdSlot({ displayZoneId = AD_ZONES.list, topBorder, bottomBorder }: Props) {
  const [isUsed, setUsed] = useState(false);

  const addProduct = async (product: AdvertisedProduct) => {
    try {
      const answer = await request(ADD_SPONSORED_PRODUCT_TO_SHOPPING_LIST_MUTATION, {
        productUpc: product.product_barcode,
        productBrand: product.product_brand,
        productName: product.product_title,
        productImageUrl: product.product_image,
      });
      const { success, message } = answer ?? {};
      if (isOnListAlready(message)) {
        ToastService.showToast('The product is already on your shopping list');
      } else if (!success) {
        ToastService.showToast('Could not add the product. Please, try again later.');
      }
    } catch (error) {
      showFailure(error);
    }
  };

  const zone = useAdZone(displayZoneId, products => {
    triggerHapticFeedback();
    if (products.length === 0) return;
    ToastService.showToast(
      products.length === 1
        ? `${products[0].product_title} was added to your shopping list`
        : `${products.length} items were added to your shopping list`,
    );
    setUsed(true);
    uniqueBy(products, product => product.product_barcode).forEach(addProduct);
  });

  if (!zone || isUsed || !SHOWS_ADS) return null;
  return (
    <View style={[styles.slot, topBorder && styles.topBorder, bottomBorder && styles.bottomBorder]}>
      {zone.view}
    </View>
  );
}

/** Shows sponsored products, which the user can add to the list. */
export function ShoppingListAdContainer(props: Props) {
  return (
    <ErrorBoundary>
      <AdSlot {...props} />
    </ErrorBoundary>
  );
}

const styles = StyleSheet.create({
  slot: { borderColor: LINE_GRAY, height: 110 },
  topBorder: { borderTopWidth: 5 },
  bottomBorder: { borderBottomWidth: 5, marginBottom: 10 },
});
