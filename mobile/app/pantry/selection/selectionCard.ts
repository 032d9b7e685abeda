import { track } from '../../core/analytics/track';
import type { EventKey } from '../../core/analytics/trackingMap';
import { currentScreenName } from '../../core/navigation/navigationState';
import { showFailure } from '../../core/toast/failures';
import { alert } from '../../platform/controls/alert';
import { changePurchases } from '../changePurchases';
import type { ProductOptionsCardOptions, SelectItems } from './productOptionsCards';

const MOST_WITHOUT_QUESTION = 10;

type Undo = () => Promise<boolean>;

export type CardOperations = {
  /** Restarts the card's timer if it is running. With `force`, it also starts a stopped one. */
  resetTimeout: (force?: boolean) => boolean;
  stopTimeout: () => void;
  onClose: () => void;
  selectItems: SelectItems;
};

/** The argument of every action: the selection, and the functions that it can use. */
export type Card = CardOperations & {
  options: ProductOptionsCardOptions;
  /** The functions that undo this card's last actions. */
  undos: { addToPantry?: Undo; addToShoppingList?: Undo; remove?: Undo };
};

/** Runs the action. After an error, it tells the user and returns false. */
export async function attempt(action: () => Promise<boolean>) {
  try {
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

export async function showConfirmAlert(question: Question) {
  const { title, subtitle, confirmText, denyText, isDestructive } = question;
  const answer = await alert(title, subtitle, [
    { text: confirmText, style: isDestructive ? 'destructive' : 'default' },
    { text: denyText, style: 'cancel' },
  ]);
  return answer === confirmText;
}

export const isLarge = ({ ids, purchaseIds }: ProductOptionsCardOptions) =>
  Math.max(ids.length, purchaseIds.length) > MOST_WITHOUT_QUESTION;

export const trackProducts = (
  event: EventKey,
  { ids, submittedSearchTerm }: ProductOptionsCardOptions,
) => {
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

/** Returns whether the change was saved. If not, the user has been told. */
export function updatePurchases(
  { options }: Card,
  kind: 'useUp' | 'bringBack',
  undo?: { undo: string; undoButton: string },
) {
  return changePurchases(options.purchaseIds, { kind }, undo);
}
