import { acceptedFields, type ChangeTime } from '../core/changes/changeTimes.ts';
import { timeOfChange } from '../core/changes/timeOfChange.ts';
import { changeRow, transaction } from '../core/database/database.ts';
import type { Member, User } from '../core/graphql/context.ts';
import { refuse } from '../core/refusals/errors.ts';
import { categoriesOf, fileAlsoUnder, isFreezer } from './categories.ts';
import { TAKES_IN } from './defaultCategories.ts';
import { freezing, writtenDate } from './expiry.ts';
import { ownPurchase, purchaseOf } from './purchaseAccess.ts';
import { computeExpiry, dayOf, daysInFreezerOf } from './purchaseExpiry.ts';

export function setExpirationDate(
  user: Member,
  purchaseId: string,
  text: string,
  changeTime: ChangeTime,
) {
  const { id } = ownPurchase(user, purchaseId);
  const expirationDate = writtenDate(text) ?? refuse('Write the date as in "March 5th, 2024"');
  transaction(() => {
    const accepted = acceptedFields('purchases', id, { expirationDate }, changeTime);
    if (!accepted.expirationDate) return;
    changeRow('purchases', id, {
      expirationDate,
      manualExpiration: 1,
      dateBeforeFreezing: null,
      thawedAt: null,
    });
    computeExpiry(id);
  });
  return purchaseOf(user, id);
}

export function setFrozen(user: User, purchaseId: string, frozen: boolean, changeTime: ChangeTime) {
  const purchase = ownPurchase(user, purchaseId);
  transaction(() => {
    const accepted = acceptedFields('purchases', purchase.id, { frozen }, changeTime);
    if (accepted.frozen === undefined) return;
    changeRow(
      'purchases',
      purchase.id,
      freezing(purchase, frozen, dayOf(user, changeTime.at), daysInFreezerOf(purchase)),
    );
    computeExpiry(purchase.id);
  });
  return purchaseOf(user, purchase.id);
}

/**
 * Puts purchases into a category that the user has opened, unless it fills itself or was deleted
 * since.
 */
export function putInto(
  categoryId: string,
  user: User,
  purchaseIds: number[],
  changeTime = timeOfChange(),
) {
  const category = categoriesOf(user.householdId).find(({ id }) => id === Number(categoryId));
  if (category && isFreezer(category)) {
    for (const id of purchaseIds) setFrozen(user, String(id), true, changeTime);
  } else if (category && !(category.isDefault && category.name in TAKES_IN)) {
    fileAlsoUnder(purchaseIds, [category.id]);
  }
}
