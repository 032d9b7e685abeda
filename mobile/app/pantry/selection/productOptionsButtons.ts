import type { ImageSourcePropType, ImageStyle, StyleProp, ViewStyle } from 'react-native';

/** The name of a button's action; `SELECTION_ACTIONS` contains a function for each. */
export type ProductOptionsHandler =
  | 'onRemovePastPurchases'
  | 'onAddToPantry'
  | 'onUndoAddToPantry'
  | 'onAddPurchasesFromInvoice'
  | 'onAddToShoppingList'
  | 'onRemoveFromShoppingList'
  | 'onRemovePurchases'
  | 'onUndoRemoveFromPantry'
  | 'onAddToCategory';

export type ProductOptionsButton = {
  id: string;
  name: string;
  icon: ImageSourcePropType;
  func: ProductOptionsHandler;
  /**
   * After a success, the card closes by itself after a while. Otherwise it stays until the user
   * closes it.
   */
  startTimeout?: boolean;
  style?: StyleProp<ImageStyle>;
  containerStyle?: StyleProp<ViewStyle>;
};

type Replacements = Readonly<Record<string, readonly ProductOptionsButton[]>>;

export type ProductOptionsButtonsSet = {
  buttons: readonly ProductOptionsButton[];
  /** By button id: the button that replaces this one after a success. */
  postAction?: Replacements;
  /** By button id: the buttons that replace other ones after a success. */
  sideEffect?: Readonly<Record<string, Replacements>>;
};

const UNDO_ICON = require('../../../assets/icons/undo.png');
const PANTRY_ICON = require('../../../assets/icons/productOptions/pantry-add.png');

const REMOVE_PAST_PURCHASES: ProductOptionsButton = {
  id: 'REMOVE_PAST_PURCHASES',
  name: 'ARCHIVE',
  icon: require('../../../assets/icons/productOptions/archive.png'),
  func: 'onRemovePastPurchases',
  startTimeout: true,
};

const ADD_TO_PANTRY: ProductOptionsButton = {
  id: 'ADD_TO_PANTRY',
  name: 'ADD TO PANTRY',
  icon: PANTRY_ICON,
  func: 'onAddToPantry',
};

const UNDO_ADD_TO_PANTRY: ProductOptionsButton = {
  id: 'UNDO_ADD_TO_PANTRY',
  name: 'UNDO',
  icon: UNDO_ICON,
  func: 'onUndoAddToPantry',
};

/** Moves the invoice's own purchases into the pantry, while `ADD_TO_PANTRY` creates new ones. */
const ADD_TO_PANTRY_FROM_INVOICE: ProductOptionsButton = {
  id: 'ADD_TO_PANTRY_FROM_INVOICE',
  name: 'ADD TO PANTRY',
  icon: PANTRY_ICON,
  func: 'onAddPurchasesFromInvoice',
};

const ADD_TO_SHOPPING_LIST: ProductOptionsButton = {
  id: 'ADD_TO_SHOPPING_LIST',
  name: 'SHOPPING LIST',
  icon: require('../../../assets/icons/productOptions/list-add.png'),
  func: 'onAddToShoppingList',
  startTimeout: true,
};

const REMOVE_FROM_SHOPPING_LIST: ProductOptionsButton = {
  id: 'REMOVE_FROM_SHOPPING_LIST',
  name: 'UNDO',
  icon: UNDO_ICON,
  func: 'onRemoveFromShoppingList',
  startTimeout: true,
};

const REMOVE_PURCHASE: ProductOptionsButton = {
  id: 'REMOVE_PURCHASE',
  name: 'REMOVE',
  icon: require('../../../assets/icons/productOptions/trash.png'),
  func: 'onRemovePurchases',
  startTimeout: true,
};

const UNDO_REMOVE_FROM_PANTRY: ProductOptionsButton = {
  id: 'UNDO_REMOVE_FROM_PANTRY',
  name: 'UNDO',
  icon: UNDO_ICON,
  func: 'onUndoRemoveFromPantry',
};

const ADD_TO_CATEGORY: ProductOptionsButton = {
  id: 'ADD_TO_CATEGORY',
  name: 'ADD TO CATEGORY',
  icon: require('../../../assets/icons/categories.png'),
  func: 'onAddToCategory',
};

const SHOPPING_LIST_POST_ACTIONS: Replacements = {
  ADD_TO_SHOPPING_LIST: [REMOVE_FROM_SHOPPING_LIST],
  REMOVE_FROM_SHOPPING_LIST: [ADD_TO_SHOPPING_LIST],
};

const PANTRY_POST_ACTIONS: Replacements = {
  REMOVE_PURCHASE: [UNDO_REMOVE_FROM_PANTRY],
  UNDO_REMOVE_FROM_PANTRY: [REMOVE_PURCHASE],
  ...SHOPPING_LIST_POST_ACTIONS,
};

/** For purchases of an invoice that are not in the pantry. */
export const ADD_FROM_INVOICE_BUTTONS: ProductOptionsButtonsSet = {
  buttons: [ADD_TO_PANTRY_FROM_INVOICE, ADD_TO_SHOPPING_LIST],
};

/** For used-up purchases. */
export const PAST_PURCHASES_BUTTONS: ProductOptionsButtonsSet = {
  buttons: [REMOVE_PAST_PURCHASES, ADD_TO_PANTRY, ADD_TO_SHOPPING_LIST],
  postAction: {
    REMOVE_PAST_PURCHASES: [],
    ADD_TO_PANTRY: [UNDO_ADD_TO_PANTRY],
    UNDO_ADD_TO_PANTRY: [ADD_TO_PANTRY],
    ...SHOPPING_LIST_POST_ACTIONS,
  },
};

/** For purchases of an invoice that are in the pantry. */
export const PANTRY_BUTTONS: ProductOptionsButtonsSet = {
  buttons: [REMOVE_PURCHASE, ADD_TO_SHOPPING_LIST],
  postAction: PANTRY_POST_ACTIONS,
};

/** For purchases that were selected in a pantry category. */
export const PANTRY_EDIT_CATEGORY_BUTTONS: ProductOptionsButtonsSet = {
  buttons: [REMOVE_PURCHASE, ADD_TO_SHOPPING_LIST, ADD_TO_CATEGORY],
  postAction: PANTRY_POST_ACTIONS,
};
