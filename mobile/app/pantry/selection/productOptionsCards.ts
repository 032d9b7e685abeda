import type { RootState } from '../../core/store/state';
import type { StoredPurchase } from '../../products/purchaseRecord';
import type { ProductOptionsButtonsSet } from './productOptionsButtons';

/** Selects items in a screen's list, either additionally or instead of the selected ones. */
export type SelectItems = (productIds: string[], purchaseIds: string[], replace?: boolean) => void;

/** The data with which a screen opens the card for the selected products. */
export type ProductOptionsCardOptions = {
  buttonsSet: ProductOptionsButtonsSet;
  /** The ids of the selected products and purchases. */
  ids: string[];
  purchaseIds: string[];
  selectedProducts?: StoredPurchase[];
  /** Everything in the screen's list is selected. */
  allSelected?: boolean;
  /** The text in the header. */
  text?: string;
  submittedSearchTerm?: string;
  purchaseCategoryId?: string;
  purchaseCategoryName?: string;
  sortType?: string | null;
  /** The name of the screen, such as "Past purchases". */
  cameFrom?: string;
  preset?: string;
  /** Called after every successful action. */
  customSideEffect?: () => void;
  selectItems?: SelectItems;
  unselectAll?: () => void;
  /** Closes the card by itself when the user does nothing. */
  timeout?: boolean;
};

export type OpenProductOptionsCard = ProductOptionsCardOptions & { id: string };

export type VisibleOptions = Readonly<Record<string, OpenProductOptionsCard>>;

/** The Redux store contains the records, but doesn't know their type. */
export const getVisibleOptions = ({ productOptionsCards }: RootState) =>
  productOptionsCards.visibleOptions as VisibleOptions;
