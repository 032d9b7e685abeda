import type { OperationVariables, TypedDocumentNode } from '@apollo/client';
import { saveAfterPause, saveInOrder } from '../session/savesInOrder';
import { send } from './send';
import type { ShownChange } from './showUnsaved';

/**
 * Sends a mutation and shows its change on screen at once. It waits for earlier changes of the same
 * things. If the back end refuses it or can't be reached, the change disappears again and the user
 * sees a message. With `pauseMs`, only the last change of a series of quick presses is sent.
 *
 *     sendAtOnce(EDIT_PLAN_ITEM, { itemId, quantity }, changeOfRecords([`PlanItemNode:${itemId}`], { quantity }));
 *     sendAtOnce(DELETE_PLAN_ITEM, { itemId }, changeOfList(PLAN_QUERY, plan => without(plan, itemId)));
 */
export const sendAtOnce = <
  Data extends Record<string, { success: boolean } | null | string | undefined>,
  Variables extends OperationVariables,
>(
  mutation: TypedDocumentNode<Data, Variables>,
  variables: Variables,
  change: ShownChange,
  pauseMs?: number,
) => saveAtOnce(change, () => send(mutation, variables, ...([] as never)), pauseMs);

/**
 * Like `sendAtOnce`, for a change that `save` sends in its own way. If `save` throws, the change
 * disappears again and the caller tells the user.
 */
export async function saveAtOnce<Answer>(
  { things, show, store }: Omit<ShownChange, 'store'> & Partial<ShownChange>,
  save: () => Promise<Answer>,
  pauseMs?: number,
) {
  const saving =
    pauseMs === undefined ? saveInOrder(things, save) : saveAfterPause(things, save, pauseMs);
  // Shown only now, because the line above may have sent an earlier change, and this one has to lie
  // on top of it.
  const takeOff = show();
  let answer: Answer | undefined;
  try {
    answer = await saving;
  } finally {
    takeOff();
  }
  if (answer) store?.();
  return answer;
}
