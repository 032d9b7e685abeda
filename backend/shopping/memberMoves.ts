import { acceptChange, type ChangeTime, unchangedSince } from '../core/changes/changeTimes.ts';
import {
  isLastMemberJoining,
  onLastMemberJoining,
  onMemberMove,
} from '../core/changes/memberMoves.ts';
import { timeOfChange } from '../core/changes/timeOfChange.ts';
import { one, run } from '../core/database/database.ts';
import type { Member } from '../core/graphql/context.ts';
import { refuse } from '../core/refusals/errors.ts';
import { ANSWERS } from '../schema/answers.ts';

const OTHER_LIST = 'shoppingList';

onMemberMove(move => {
  if (!isLastMemberJoining(move)) acceptChange('users', [move.userId], OTHER_LIST, timeOfChange());
});

/**
 * Refuses what somebody has written without a connection on the list of a household that they have
 * left since: their new housemates would wonder who needs this. Whoever lives alone now keeps it.
 */
export function refuseForFormerList({ id, householdId }: Member, changeTime: ChangeTime) {
  const isForThisList = unchangedSince('users', [id], changeTime, OTHER_LIST).length > 0;
  const hasHousemates = one`SELECT 1 FROM users WHERE householdId = ${householdId} AND id <> ${id}`;
  if (!isForThisList && hasHousemates) refuse(ANSWERS.otherHousehold);
}

/**
 * Many households never move what they have ticked, so that doesn't stand for what
 * somebody else needs. Nor do one's eggs for those in somebody else's recipe.
 */
onLastMemberJoining(({ from, to }) => {
  run`
    UPDATE shoppingListItems AS brought SET householdId = ${to} WHERE householdId = ${from}
    AND NOT EXISTS (
      SELECT 1 FROM shoppingListItems AS known WHERE known.householdId = ${to} AND (
        known.recipeId = brought.recipeId
        OR (brought.recipeId IS NULL
          AND (known.productId = brought.productId OR known.title = brought.title COLLATE NOCASE)
          AND known.onTheList AND NOT known.deleted AND NOT known.completed)))`;
  run`UPDATE OR IGNORE listRecipes SET householdId = ${to} WHERE householdId = ${from}`;
});
