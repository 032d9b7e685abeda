import type { RootState } from '../../core/store/state';
import type { StoredPurchase } from '../../products/purchaseRecord';
import type { ProductOptionsButtonsSet } from './productOptionsButtons';

/** Marks items in a screen's list, in addition to the marked ones or in their place. */
export type SelectItems = (
  productIds: string[],
  purchaseIds: string[],
  replace?: boolean,
  allSelected?: boolean,
) => void;

/** What a screen hands over to open the card of actions for the user's selection. */
export type ProductOptionsCardOptions = {
  buttonsSet: ProductOptionsButtonsSet;
  /** The selected products and purchases. */
  ids: string[];
  purchaseIds: string[];
  selectedProducts?: StoredPurchase[];
  /** The whole list of the screen is selected. */
  allSelected?: boolean;
  /** What the selection's header says. */
  text?: string;
  submittedSearchTerm?: string;
  activePurchaseCategoryFilters?: string[] | string;
  purchaseCategoryId?: string;
  purchaseCategoryName?: string;
  sortType?: string | null;
  /** The screen, in words. */
  cameFrom?: string;
  preset?: string;
  /** Runs after every action that succeeded. */
  customSideEffect?: () => void;
  selectItems?: SelectItems;
  unselectAll?: () => void;
  /** The card closes by itself when the user does nothing. */
  timeout?: boolean;
};

export type OpenProductOptionsCard = ProductOptionsCardOptions & { id: string };

export type VisibleOptions = Readonly<Record<string, OpenProductOptionsCard>>;

/** The store keeps the records without looking into them. */
export const getVisibleOptions = ({ productOptionsCards }: RootState) =>
  productOptionsCards.visibleOptions as VisibleOptions;
