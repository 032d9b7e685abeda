import { all, column, db, run } from '../core/database/database.ts';
import { columnsOf } from '../core/database/databaseUpdates.ts';
import { sql } from '../core/database/sql.ts';
import type { User } from '../core/graphql/context.ts';
import { linesOf, noteFoodAtHome } from '../plans/foodAtHome.ts';
import type { PlannedLine } from '../plans/neededFood.ts';
import { memberOf, syncedItems } from '../plans/updateList.ts';

// Earlier versions stored for each planned dish what it wanted of the list (`listWishes`). Another
// amount that people had chosen was stored there, too, with the one that was needed (`insteadOf`).

const sameLine = (one: PlannedLine, other: PlannedLine) =>
  one.planItemId === other.planItemId && one.recipeIngredientId === other.recipeIngredientId;

function keepDecisionsOf(user: User) {
  const items = syncedItems(user.householdId);
  const itemIds = items.map(({ id }) => id);
  const listed = all<PlannedLine>`
    SELECT planItemId, recipeIngredientId
    FROM listWishes JOIN shoppingListItems AS items ON items.id = listItemId
    WHERE planItemId IN ${itemIds}`;
  const said = linesOf(items).map(({ planItemId, recipeIngredientId }) => {
    const line = { planItemId, recipeIngredientId };
    return { ...line, isAtHome: !listed.some(other => sameLine(line, other)) };
  });
  noteFoodAtHome(user, items, said);
  const insteadOf = columnsOf('listWishes').includes('insteadOf') ? sql`insteadOf` : sql`NULL`;
  run`
    UPDATE shoppingListItems AS items
    SET plannedQuantity = planned, ownQuantity = own, atHome = coalesce(wishes.atHome, 0)
    FROM (
      SELECT listItemId,
        sum(coalesce(quantity, 0)) FILTER (WHERE planItemId IN ${itemIds}) AS planned,
        max(coalesce(quantity, 0)) FILTER (
          WHERE planItemId IS NULL AND coalesce(quantity >= ${insteadOf}, TRUE)) AS own,
        max(${insteadOf} - quantity) FILTER (WHERE quantity < ${insteadOf}) AS atHome
      FROM listWishes GROUP BY listItemId
    ) AS wishes
    WHERE items.id = listItemId AND planned NOT NULL`;
}

/** After the update, each list has what it had before, and leaves out what was left out. */
export function keepDecisionsOfEarlierLists() {
  if (columnsOf('listWishes').length === 0) return;
  const following = column<number>`
    SELECT DISTINCT householdId FROM plans WHERE syncToSl AND currentState <> 'PAST'`;
  for (const householdId of following) {
    const member = memberOf(householdId);
    if (member) keepDecisionsOf(member);
  }
  for (const table of ['listWishes', 'leftOutLines', 'leftOutProducts', 'stockChanges']) {
    db.exec(`DROP TABLE IF EXISTS ${table}`);
  }
}
