import type { ChangeTime } from '../core/changes/changeTimes.ts';
import { addRow, one, transaction } from '../core/database/database.ts';
import { MINUTE_MS } from '../core/dates/durations.ts';
import { type Bought, boughtItems, takeOffBought } from './boughtItems.ts';
import { TICKED } from './listItems.ts';

/**
 * The user is only asked this long after the last tick, because they may still be shopping before.
 */
const MINUTES_OF_REST = 60;

/**
 * Returns whether the last tick is some time ago and nobody has been asked about the trip since.
 */
export function isTripOver(householdId: number) {
  const restBegan = new Date(Date.now() - MINUTES_OF_REST * MINUTE_MS).toISOString();
  return (
    one`
      SELECT max(tickedAt) AS lastTick FROM shoppingListItems
      WHERE householdId = ${householdId} AND ${TICKED} AND NOT deleted
      HAVING lastTick < ${restBegan} AND lastTick > coalesce(
        (SELECT max(answeredAt) FROM shoppingTrips WHERE householdId = ${householdId}), '')` !==
    undefined
  );
}

export const lastTripOf = (householdId: number) =>
  one<{ answeredAt: string }>`
    SELECT * FROM shoppingTrips WHERE householdId = ${householdId} AND confirmed
    ORDER BY answeredAt DESC`?.answeredAt;

type Trip = {
  /** False if the user says that the household wasn't shopping. */
  isConfirmed: boolean;
  storeId?: number | null;
};

export const recordTrip = (
  householdId: number,
  { isConfirmed, storeId }: Trip,
  changeTime: ChangeTime,
) =>
  addRow('shoppingTrips', {
    householdId,
    storeId,
    confirmed: isConfirmed,
    answeredAt: changeTime.at,
  });

/** Removes the bought items from the list. */
export function completeTrip(householdId: number, trip: Trip, bought: Bought) {
  transaction(() => {
    if (trip.isConfirmed) takeOffBought(householdId, boughtItems(householdId, bought));
    recordTrip(householdId, trip, bought.changeTime);
  });
}
