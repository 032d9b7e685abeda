/*
 * Carries out what the buttons on the card for selected products stand for: adding to the pantry,
 * the shopping list or a category, removing, and undoing. An action takes the card as the tap
 * found it, sends the change, tells the outcome in a toast and answers with a boolean. Actions
 * that can be undone leave a function in the card's undos, which a later tap takes out through
 * undoWith, so that object has to be the same one from tap to tap. Failures of most mutations are
 * not caught here but reject, and attempt turns such a rejection into a toast and false.
 */
import { track } from '../core/analytics/track';
import type { EventKey } from '../core/analytics/trackingMap';
import { refetch as refetchList, refetchQuerySilent } from '../core/graphql/refetchQuerySilent';
import { logError } from '../core/logging/log';
import { currentScreenName } from '../core/navigation/navigationState';
import { expectSuccess, showFailure } from '../core/toast/failures';
import { ToastService } from '../core/toast/toastService';
import { undoOptimisticAction } from '../core/toast/undoOptimisticAction';
import { HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY } from '../pantry/catalog/pantryCategoriesCatalog';
import { PURCHASE_QUERY_WITH_FILTER } from '../pantry/catalog/purchasesCatalog';
import type {
  WithCreatePurchases,
  WithDeleteAllPurchases,
  WithDeletePurchase,
  WithUpdateAllPurchases,
  WithUpdatePurchases,
} from '../pantry/catalog/withPurchaseChanges';
import { changePurchases } from '../pantry/changePurchases';
import type { ProductOptionsHandler } from '../pantry/productOptionsButtons';
import { refetchPantry } from '../pantry/refetchPantry';
import { alert } from '../platform/alert';
import type {
  WithAddProductsToShoppingList,
  WithDeleteShoppingListItems,
} from '../shopping/catalog/withShoppingList';
import { isOnListAlready } from '../shopping/isOnListAlready';
import type { ProductOptionsCardOptions, SelectItems } from './productOptionsCards';

const MOST_WITHOUT_QUESTION = 10;

/**
 * Resolves to whether the change was really taken back.
 */
type Undo = () => Promise<boolean>;

type CardOperations = {
  /** Starts the card's running timer again; by force also one that isn't running. */
  resetTimeout: (force?: boolean) => boolean;
  stopTimeout: () => void;
  onClose: () => void;
  selectItems: SelectItems;
};

/** The card as one tap finds it: what is selected, and what can be done. */
export type Card = CardOperations &
  WithDeletePurchase &
  WithDeleteAllPurchases &
  WithCreatePurchases &
  WithUpdatePurchases &
  WithUpdateAllPurchases &
  WithAddProductsToShoppingList &
  WithDeleteShoppingListItems & {
    options: ProductOptionsCardOptions;
    openCategories: (purchases: ProductOptionsCardOptions['selectedProducts']) => void;
    /** How to take back what this card has done last, for its "UNDO" buttons. */
    undos: { addToPantry?: Undo; addToShoppingList?: Undo; remove?: Undo };
  };

/** Tells the user of a failure, after which nothing counts as done. */
export async function attempt(action: () => Promise<boolean>) {
  try {
    // The await matters: returning the bare promise would let its rejection slip past the catch.
    return await action();
  } catch (error) {
    showFailure(error);
    return false;
  }
}

type Question = {
  title?: string;
  subtitle?: string;
  confirmText: string;
  denyText: string;
  isDestructive?: boolean;
};

async function showConfirmAlert(question: Question) {
  const { title, subtitle, confirmText, denyText, isDestructive } = question;
  const answer = await alert(title, subtitle, [
    { text: confirmText, style: isDestructive ? 'destructive' : 'default' },
    { text: denyText, style: 'cancel' },
  ]);
  // The answer is matched by the button's text, so the two texts of a question must differ.
  // Anything but the confirming text counts as a no.
  return answer === confirmText;
}

/**
 * The longer list decides, as a product can stand for several purchases: 4 products with 11
 * purchases are asked about, 10 and 10 are not.
 */
const isLarge = ({ ids, purchaseIds }: ProductOptionsCardOptions) =>
  Math.max(ids.length, purchaseIds.length) > MOST_WITHOUT_QUESTION;

/**
 * Makes a list of whatever is there: 'a' gives ['a'], a list stays as it is, and nothing gives [].
 */
const activeFilters = ({ activePurchaseCategoryFilters }: ProductOptionsCardOptions) =>
  [activePurchaseCategoryFilters ?? []].flat();

/**
 * Null unless everything is selected, since then the ids say enough. Otherwise the first active
 * filter, or undefined when there is none.
 */
const getPurchaseFilter = (options: ProductOptionsCardOptions) =>
  options.allSelected ? activeFilters(options)[0] : null;

const trackProducts = (
  event: EventKey,
  { ids, submittedSearchTerm }: ProductOptionsCardOptions,
) => {
  // Read once before the loop, so all events of one tap name the same screen.
  const cameFrom = currentScreenName();
  for (const id of ids) {
    track(event, {
      product_id: id,
      search_term: submittedSearchTerm,
      type: 'product options card',
      came_from: cameFrom,
    });
  }
};

/**
 * Does nothing for a selection outside a category. Callers don't wait for it.
 */
const rereadCategory = ({ purchaseCategoryId, sortType }: ProductOptionsCardOptions) =>
  purchaseCategoryId &&
  refetchQuerySilent(HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY, {
    categoryId: purchaseCategoryId,
    sortType,
  });

/** Answers whether the change was saved; the user has been told when it was not. */
async function updatePurchases({ options, updatePurchase }: Card, status: 'In Stock' | 'Consumed') {
  const { purchaseIds, submittedSearchTerm, purchaseCategoryId, sortType } = options;
  const isSaved = await changePurchases({
    purchaseIds,
    change: { status: status === 'Consumed' ? 'CONSUMED' : 'IN_STOCK' },
    // Handed over as a function, so changePurchases decides when the request goes out. The status
    // has two spellings: CONSUMED or IN_STOCK in the change above, Consumed or In Stock in the
    // request.
    save: () =>
      updatePurchase({
        purchaseList: purchaseIds,
        status,
        optimisticUpdate: status === 'Consumed',
        submittedSearchTerm,
        activePurchaseCategoryFilters: activeFilters(options),
        purchaseCategoryId,
        sortType,
      }),
  });
  // Not awaited: the caller learns that the change is saved without waiting for the pantry to be
  // read again.
  if (isSaved) refetchPantry();
  return isSaved;
}

/**
 * Resolves to true or rejects, so the event and the toast come only after the request has gone
 * through. The list can differ from the card's own purchases: undoing an addition passes the ids
 * just created.
 */
async function deletePurchases(
  { options, deletePurchase }: Card,
  purchaseList: string[],
  message: string,
) {
  await deletePurchase({ purchaseList });
  trackProducts('PURCHASE_REMOVED', options);
  ToastService.showToast(message);
  return true;
}

async function onAddToCategory({ options, openCategories }: Card) {
  openCategories(options.selectedProducts);
  options.customSideEffect?.();
  // Opening the categories is only the first step; nothing has been added yet.
  return false;
}

async function onAddToPantry(card: Card) {
  const { options, undos } = card;
  const { ids, purchaseIds, cameFrom } = options;
  const { data } = await card.createPurchases({ productIds: ids });
  // With no data at all, added is undefined and the refusal below applies, with its general
  // message.
  const { added, message, purchaseIds: createdIds = [] } = data?.createPurchases ?? {};
  if (!added) {
    ToastService.showToast(message ?? 'Could not add the products. Please, try again later.');
    card.onClose();
    return false;
  }
  trackProducts('PURCHASE_ADDED', options);
  // The same function serves the toast's button and the card's. It catches its own failures, so
  // either gets a boolean and not a rejection.
  undos.addToPantry = () =>
    attempt(async () => {
      // Past purchases get their old records selected again. Elsewhere the selection takes the
      // created ids, which the next line deletes.
      card.selectItems(ids, cameFrom === 'Past purchases' ? purchaseIds : createdIds);
      await deletePurchases(card, createdIds, 'The purchases were removed from your pantry');
      refetchPantry();
      return true;
    });
  ToastService.showToastWithAction(message ?? '', 'Undo', undos.addToPantry);
  card.onClose();
  return true;
}

async function onRemovePastPurchases(card: Card) {
  const { purchaseIds, refetch, submittedSearchTerm, preset } = card.options;
  await deletePurchases(card, purchaseIds, 'The purchases were removed from your history');
  // The purchases are gone by now, so a list that can't be read again is only logged; a failure
  // toast would suggest that the removal had failed. The card's own refetch is preferred, and the
  // general query runs when there is none.
  try {
    await (refetch?.() ??
      refetchList(PURCHASE_QUERY_WITH_FILTER, {
        historyFilter: true,
        searchTerm: submittedSearchTerm,
        preset,
      }));
  } catch (error) {
    logError(error);
  }
  card.onClose();
  return false;
}

async function onAddToShoppingList(card: Card) {
  const { options, undos } = card;
  const { ids, purchaseIds, allSelected = false, purchaseCategoryId, cameFrom } = options;
  // Up to 10 items go through without a question; the alert appears only for a larger selection.
  const isAgreed =
    !isLarge(options) ||
    (await showConfirmAlert({
      title: 'Add all selected products to Shopping List?',
      confirmText: 'Add',
      denyText: 'Cancel',
    }));
  if (!isAgreed) return false;

  const { data } = await card.addProductsToShoppingList({
    productIds: ids,
    purchaseCategoryFilter: getPurchaseFilter(options),
    // Without a filter this means the whole pantry, which is more than one of its categories.
    addAllPurchases: allSelected && !purchaseCategoryId,
  });
  const { success, message, itemIds = [] } = data?.addProductsToShoppingList ?? {};
  // Checked before success because this case has its own words and closes the card. Any other
  // refusal leaves the card open with its selection.
  if (isOnListAlready(message)) {
    ToastService.showToast(message);
    card.onClose();
    return false;
  }
  if (!success) {
    ToastService.showToast('Could not add the products. Please, try again later.');
    return false;
  }
  // Deletes by the itemIds from the answer, the entries this addition made, not by product. The
  // selection is restored first, so it is back even if the deletion fails; a missing answer counts
  // as not deleted.
  undos.addToShoppingList = () =>
    attempt(async () => {
      card.selectItems(ids, purchaseIds);
      const answer = await card.deleteShoppingListItems({ itemIds });
      const isDeleted = answer.data?.deleteShoppingListItems.success ?? false;
      ToastService.showToast(
        isDeleted
          ? 'The products were deleted from your shopping list'
          : 'Could not delete the products. Please, try again later.',
      );
      return isDeleted;
    });
  ToastService.showToastWithAction(
    'The products were added to your shopping list',
    'Undo',
    undos.addToShoppingList,
  );
  card.onClose();
  track('ADDED_TO_SHOPPING_LIST', {
    count: ids.length,
    type: 'product',
    came_from: cameFrom ?? ' ',
  });
  return true;
}

async function onAddPurchasesFromInvoice(card: Card) {
  const { options } = card;
  // The user has already been told of the failure, so the card just stays open.
  if (!(await updatePurchases(card, 'In Stock'))) return false;
  trackProducts('PURCHASE_ADDED', options);
  ToastService.showToast(
    options.purchaseIds.length === 1
      ? 'The purchase was added to your pantry'
      : 'The purchases were added to your pantry',
  );
  card.onClose();
  return true;
}

/**
 * The category is named only when all of it is selected; otherwise the question tells apart
 * everything and a mere selection.
 */
const askBeforeRemoval = ({ allSelected, purchaseCategoryName }: ProductOptionsCardOptions) =>
  allSelected && purchaseCategoryName
    ? showConfirmAlert({
        subtitle: `Are you sure you want to delete all purchases from ${purchaseCategoryName}?`,
        confirmText: 'Delete All',
        isDestructive: true,
        denyText: 'Cancel',
      })
    : showConfirmAlert({
        subtitle: allSelected ? 'Remove all purchases?' : 'Remove all selected purchases?',
        confirmText: 'Remove',
        isDestructive: true,
        denyText: 'Cancel',
      });

/**
 * Asks if need be, then either removes everything in one request or removes the listed purchases
 * with a chance to cancel. In the second case it answers true at once, before the removal has been
 * saved.
 */
async function onRemovePurchases(card: Card) {
  const { options, undos } = card;
  const { allSelected, submittedSearchTerm, purchaseCategoryId, purchaseIds } = options;
  if ((allSelected || isLarge(options)) && !(await askBeforeRemoval(options))) return false;
  // With a search term, "all" means all that was found, so the purchases are removed by id and not
  // by a request for the whole pantry or category.
  if (allSelected && !submittedSearchTerm) {
    return purchaseCategoryId
      ? removeAllPurchasesInCategory(card, purchaseCategoryId)
      : removeAllPurchases(card);
  }

  const count = purchaseIds.length;
  const [progressText, doneText] =
    count > 1
      ? [
          `Removing ${count} purchases from your pantry`,
          `${count} purchases were removed from your pantry`,
        ]
      : ['Removing the purchase from your pantry', 'The purchase was removed from your pantry'];

  // These two are shared by the callbacks below: the flag stops a removal that has not been sent,
  // and the promise lets an undo wait for one that has.
  let isTakenBack = false;
  let removal: Promise<boolean> | undefined;
  undos.remove = async () => {
    isTakenBack = true;
    // If nothing was sent, removal is undefined and there is nothing to put back. If it was sent,
    // its outcome is awaited first, and only a saved removal is reversed; when that reversal
    // fails, the undo answers false and the selection stays as it is.
    if ((await removal) && !(await updatePurchases(card, 'In Stock'))) return false;
    if (removal) rereadCategory(options);
    ToastService.showToast(
      count === 1 ? 'Your purchase has been restored' : 'Your purchases have been restored',
    );
    card.selectItems(options.ids, purchaseIds);
    card.stopTimeout();
    return true;
  };
  undoOptimisticAction({
    text: progressText,
    button: 'Cancel',
    optimisticActionCallback: () => {
      card.onClose();
      trackProducts('PURCHASE_REMOVED', options);
    },
    actionCallback: async () => {
      if (isTakenBack) return;
      // Stored before it is awaited, so that an undo arriving during the request finds it.
      removal = updatePurchases(card, 'Consumed');
      if (await removal) ToastService.showToast(doneText);
    },
    undoActionCallback: () => {
      isTakenBack = true;
    },
  });
  return true;
}

/**
 * Marks the purchases as consumed in one request, narrowed by the first active filter if there is
 * one. It sets no undo. The toast and the closing follow expectSuccess, so neither happens if that
 * throws.
 */
async function removeAllPurchases(card: Card) {
  const { data } = await card.updateAllPurchases({
    status: 'Consumed',
    purchaseCategoryFilter: getPurchaseFilter(card.options),
  });
  expectSuccess(data?.updateAllPurchases);
  ToastService.showToast(
    card.options.purchaseIds.length > 1
      ? 'The purchases have been removed'
      : 'The purchase has been removed',
  );
  card.onClose();
  return true;
}

/**
 * Unlike the removal from the whole pantry, this deletes by category and doesn't set a status. The
 * category is then read again, without holding up the toast.
 */
async function removeAllPurchasesInCategory(card: Card, categoryId: string) {
  const { data } = await card.deleteAllPurchases({ categoryId });
  expectSuccess(data?.deleteAllPurchases);
  rereadCategory(card.options);
  ToastService.showToast('The purchases have been removed');
  card.onClose();
  return true;
}

const undoWith =
  (name: keyof Card['undos']) =>
  async ({ undos }: Card) => {
    const undo = undos[name];
    // Taken out before it runs, so a second tap finds nothing, changes nothing and answers false.
    undos[name] = undefined;
    return (await undo?.()) ?? false;
  };

/** By the names that the buttons use. They answer whether the button has done its work. */
export const SELECTION_ACTIONS: Readonly<
  Record<ProductOptionsHandler, (card: Card) => Promise<boolean>>
> = {
  onAddToCategory,
  onAddToPantry,
  onUndoAddToPantry: undoWith('addToPantry'),
  onRemovePastPurchases,
  onAddToShoppingList,
  onRemoveFromShoppingList: undoWith('addToShoppingList'),
  onAddPurchasesFromInvoice,
  onRemovePurchases,
  onUndoRemoveFromPantry: undoWith('remove'),
};
