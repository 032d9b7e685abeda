import { transaction } from '../database/database.ts';
import type { Context, User } from '../graphql/context.ts';
import { letOthersGoFirst } from './turns.ts';

/** So many records are changed at once, so that all happens or nothing. */
const RECORDS_OF_PORTION = 1000;

/**
 * Makes a change to any number of records without keeping others waiting. Each portion is complete in itself: if the server
 * ends between two of them, the device sends the change again, and the rest follows. Meanwhile, the user may have moved
 * to another household, so `change` has to look which of the records are still theirs.
 */
export function inPortions<Id>(
  context: Context,
  ids: readonly Id[],
  change: (ids: Id[], user: User) => void,
): void | Promise<void> {
  change(ids.slice(0, RECORDS_OF_PORTION), context.requireUser());
  if (ids.length > RECORDS_OF_PORTION) return changeRest(context, ids, change);
}

async function changeRest<Id>(
  context: Context,
  ids: readonly Id[],
  change: (ids: Id[], user: User) => void,
) {
  for (let first = RECORDS_OF_PORTION; first < ids.length; first += RECORDS_OF_PORTION) {
    await letOthersGoFirst(context.turn);
    const portion = ids.slice(first, first + RECORDS_OF_PORTION);
    transaction(() => change(portion, context.renewUser()));
  }
}
