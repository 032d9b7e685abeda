import { noteFirstPart } from '../changes/repeatedChanges.ts';
import { transaction } from '../database/database.ts';
import type { Context, User } from '../graphql/context.ts';
import { letOthersGoFirst } from './turns.ts';

/** So many records are changed at once, so that all happens or nothing. */
const RECORDS_OF_PORTION = 1000;

/**
 * Makes a change to any number of records without keeping others waiting. Each portion is complete
 * in itself: if the server ends between two of them, the device sends the change again, and the
 * rest follows. Meanwhile, the user may have moved to another household, so `change` has to look
 * which of the records are still theirs.
 */
export function inPortions<Id>(
  context: Context,
  ids: readonly Id[],
  change: (ids: Id[], user: User) => void,
  most = RECORDS_OF_PORTION,
): void | Promise<void> {
  change(ids.slice(0, most), context.requireUser());
  if (ids.length <= most) return;
  noteFirstPart(context);
  return changeRest(context, ids, change, most);
}

async function changeRest<Id>(
  context: Context,
  ids: readonly Id[],
  change: (ids: Id[], user: User) => void,
  most: number,
) {
  for (let first = most; first < ids.length; first += most) {
    await letOthersGoFirst(context.turn);
    const portion = ids.slice(first, first + most);
    transaction(() => change(portion, context.renewUser()));
  }
}
