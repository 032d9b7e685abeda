import type { OperationVariables, TypedDocumentNode } from '@apollo/client';
import { saveInOrder } from '../session/savesInOrder';
import { send } from './send';
import type { ShownChange } from './showUnsaved';

/**
 * The way to change what is on screen: the change shows at once, goes to the back end after earlier ones
 * of the same things, and is taken back, with a message, when it was refused or didn't arrive.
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
