import type { ReactNode } from 'react';
import { Platform } from 'react-native';

export type AdvertisedProduct = {
  product_title: string;
  product_brand: string;
  /** A UPC. */
  product_barcode: string;
  product_image: string;
};

export type AdZone = { id: string; view: ReactNode };

type AdListeners = {
  onZonesRefreshed: () => void;
  /** Called when the user puts an advertised product on the shopping list. */
  onAddToList: (products: AdvertisedProduct[]) => void;
};

/** What places for sponsored products need of an ad network. */
export type ProductAds = {
  /** Resolves when the zones are known. */
  start: (listeners: AdListeners) => Promise<void>;
  getZones: () => readonly AdZone[] | undefined;
  stop: () => void;
};

/** Shows no ads: the application has no contract with an ad network. */
export const createProductAds = (): ProductAds => ({
  start: async () => {},
  getZones: () => [],
  stop: () => {},
});

/** Android tells the network which zones it could show, and shows none. */
export const SHOWS_ADS = Platform.OS === 'ios';

export const AD_ZONES = Platform.select({
  ios: { list: '101926', newItems: '101933' },
  default: { list: '101927', newItems: '101932' },
});
