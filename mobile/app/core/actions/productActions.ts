import {
  CLOSE_PRODUCT_OPTIONS_CARD,
  CLOSE_PRODUCT_OPTIONS_CARD_SINGLETON,
  OPEN_PRODUCT_OPTIONS_CARD_SINGLETON,
} from './actionTypes';

/** Only the card itself knows these options. */
export type ProductOptions = object;

export const openProductOptionsCardSingleton = (payload: { options?: ProductOptions }) =>
  ({ type: OPEN_PRODUCT_OPTIONS_CARD_SINGLETON, payload }) as const;

export const closeProductOptionsCard = (payload: { id: string }) =>
  ({ type: CLOSE_PRODUCT_OPTIONS_CARD, payload }) as const;

export const closeProductOptionsCardSingleton = () =>
  ({ type: CLOSE_PRODUCT_OPTIONS_CARD_SINGLETON }) as const;
