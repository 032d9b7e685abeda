import type { OperationVariables, TypedDocumentNode } from '@apollo/client';
import { saveInOrder } from '../session/savesInOrder';
import { send } from './send';
import type { ShownChange } from './showUnsaved';

/**
 * Sends a mutation and shows its change on screen at once. It waits for earlier changes of the same
 * things. If the back end refuses it or can't be reached, the change disappears again and the user
 * sees a message.
 *
 *     sendAtOnce(EDIT_PLAN_ITEM, { itemId, quantity }, changeOfRecords([`PlanItemNode:${itemId}`], { quantity }));
 *     sendAtOnce(DELETE_PLAN_ITEM, { itemId }, changeOfList(PLAN_QUERY, plan => without(plan, itemId)));
 */
export async function sendAtOnce<
  Data extends Record<string, { success: boolean } | null | string | undefined>,
  Variables extends OperationVariables,
>(mutation: TypedDocumentNode<Data, Variables>, variables: Variables, change: ShownChange) {
  const takeOff = change.show();
  const answer = await saveInOrder(change.things, () =>
    send(mutation, variables, ...([] as never)),
  );
  takeOff();
  if (answer) change.store();
  return answer;
}
