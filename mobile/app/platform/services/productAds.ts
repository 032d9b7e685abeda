import type { ReactNode } from 'react';
import { Platform } from 'react-native';

export type AdvertisedProduct = {
  product_title: string;
  product_brand: string;
  /** The UPC. */
  product_barcode: string;
  product_image: string;
};

export type AdZone = { id: string; view: ReactNode };

type AdListeners = {
  onZonesRefreshed: () => void;
  /** Called when the user adds an advertised product to the shopping list. */
  onAddToList: (products: AdvertisedProduct[]) => void;
};

/** The functions that an ad network must offer to show sponsored products. */
type ProductAds = {
  /** Resolves when the ad zones are known. */
  start: (listeners: AdListeners) => Promise<void>;
  getZones: () => readonly AdZone[] | undefined;
  stop: () => void;
};

/** Shows no ads, because the application has no contract with an ad network. */
export const createProductAds = (): ProductAds => ({
  start: async () => {},
  getZones: () => [],
  stop: () => {},
});

/** On Android, ad zones are reported to the network, but no ads are shown. */
export const SHOWS_ADS = Platform.OS === 'ios';

export const AD_ZONES = Platform.select({
  ios: { list: '101926', newItems: '101933' },
  default: { list: '101927', newItems: '101932' },
});
