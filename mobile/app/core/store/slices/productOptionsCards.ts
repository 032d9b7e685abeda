import {
  CLOSE_PRODUCT_OPTIONS_CARD,
  CLOSE_PRODUCT_OPTIONS_CARD_SINGLETON,
  OPEN_PRODUCT_OPTIONS_CARD_SINGLETON,
  SCREEN_CHANGED,
} from '../../actions/actionTypes';
import type {
  closeProductOptionsCard,
  closeProductOptionsCardSingleton,
  openProductOptionsCardSingleton,
  ProductOptions,
} from '../../actions/productActions';

type ProductOptionsCardsState = {
  visibleOptions: Readonly<Record<string, ProductOptions & { id: string }>>;
};

const INITIAL_STATE: ProductOptionsCardsState = { visibleOptions: {} };

const SINGLETON = 'singleton';

/** The user has selected products or purchases in a list. */
export const isSelecting = (state: { productOptionsCards: ProductOptionsCardsState }) =>
  SINGLETON in state.productOptionsCards.visibleOptions;

type Answered =
  | ReturnType<
      | typeof openProductOptionsCardSingleton
      | typeof closeProductOptionsCard
      | typeof closeProductOptionsCardSingleton
    >
  | { type: typeof SCREEN_CHANGED };

export function productOptionsCards(
  state = INITIAL_STATE,
  action: Answered,
): ProductOptionsCardsState {
  switch (action.type) {
    case OPEN_PRODUCT_OPTIONS_CARD_SINGLETON:
      return { visibleOptions: { [SINGLETON]: { ...action.payload.options, id: SINGLETON } } };
    case CLOSE_PRODUCT_OPTIONS_CARD: {
      const { [action.payload.id]: _closed, ...visibleOptions } = state.visibleOptions;
      return { visibleOptions };
    }
    case CLOSE_PRODUCT_OPTIONS_CARD_SINGLETON:
    case SCREEN_CHANGED:
      return { visibleOptions: {} };
    default:
      return state;
  }
}
