import { all, run } from '../core/database.ts';

// A plan asks for food as people do, and both may want the same thing. Of such an item the list keeps who
// wants how much, so that nothing leaves with a plan that somebody else has put there. An item without
// wishes is people's alone.

const SOME = 'SELECT value FROM json_each(?)';

/**
 * To be called after people have put items on the list, or have given them an amount: that is what they
 * want, whatever plans have asked for until now.
 */
export function wantedByPeople(listItemIds: number[]) {
  const ids = JSON.stringify(listItemIds);
  run(`DELETE FROM listWishes WHERE planItemId IS NULL AND listItemId IN (${SOME})`, ids);
  run(
    `UPDATE listWishes AS wishes SET quantity = wishes.quantity * min(1, items.quantity / planned.total)
     FROM shoppingListItems AS items
     JOIN (SELECT listItemId, sum(quantity) AS total FROM listWishes GROUP BY listItemId) AS planned
       ON planned.listItemId = items.id
     WHERE items.id = wishes.listItemId AND items.id IN (${SOME})`,
    ids,
  );
  run(
    `INSERT INTO listWishes (listItemId, quantity) SELECT id, quantity FROM shoppingListItems
     WHERE id IN (${SOME}) AND id IN (SELECT listItemId FROM listWishes)`,
    ids,
  );
}

type PlanWish = { listItemId: number; planItemId: number; quantity: number | null };

/** Notes what plan items want, beside what people want already. */
export function planWishes(wishes: PlanWish[]) {
  for (const { listItemId, planItemId, quantity } of wishes) {
    run(
      `INSERT INTO listWishes (listItemId, quantity) SELECT id, quantity FROM shoppingListItems
       WHERE id = ? AND onTheList AND NOT deleted AND id NOT IN (SELECT listItemId FROM listWishes)`,
      listItemId,
    );
    run(
      `INSERT INTO listWishes (listItemId, planItemId, quantity) VALUES (?, ?, ?)
       ON CONFLICT (listItemId, planItemId) DO UPDATE SET quantity = excluded.quantity`,
      listItemId,
      planItemId,
      quantity,
    );
  }
  const ids = wishes.map(({ listItemId }) => listItemId);
  fulfil(ids);
  run(
    `UPDATE shoppingListItems SET changedAt = ?, changedOn = NULL WHERE id IN (${SOME})`,
    new Date().toISOString(),
    JSON.stringify(ids),
  );
}

/** What several want is bought once: enough for all plan items together, and no less than people have written. */
function fulfil(listItemIds: number[]) {
  run(
    `UPDATE shoppingListItems AS items SET
       quantity = wanted.quantity, onTheList = 1, deleted = 0,
       -- What lies in the bag is too little when more is wanted.
       completed = completed AND coalesce(wanted.quantity <= items.quantity, TRUE),
       tickedAt = iif(completed AND coalesce(wanted.quantity <= items.quantity, TRUE), tickedAt, NULL)
     FROM (
       SELECT listItemId, nullif(max(
         coalesce(sum(quantity) FILTER (WHERE planItemId NOT NULL), 0),
         coalesce(sum(quantity) FILTER (WHERE planItemId IS NULL), 0)), 0) AS quantity
       FROM listWishes WHERE listItemId IN (${SOME}) GROUP BY listItemId
     ) AS wanted WHERE wanted.listItemId = items.id`,
    JSON.stringify(listItemIds),
  );
}

/** Takes back what plan items want. Returns the items of the list that nobody wants any more. */
export function withdrawWishes(planItemIds: number[]) {
  const ids = JSON.stringify(planItemIds);
  const touched = all<{ id: number }>(
    `SELECT DISTINCT listItemId AS id FROM listWishes WHERE planItemId IN (${SOME})`,
    ids,
  ).map(({ id }) => id);
  run(`DELETE FROM listWishes WHERE planItemId IN (${SOME})`, ids);
  fulfil(touched);
  const unwanted = all<{ id: number }>(
    // What is ticked lies in somebody's bag: it will be bought.
    `SELECT id FROM shoppingListItems WHERE id IN (${SOME}) AND NOT completed
     AND id NOT IN (SELECT listItemId FROM listWishes)`,
    JSON.stringify(touched),
  ).map(({ id }) => id);
  run(
    `DELETE FROM listWishes AS alone WHERE planItemId IS NULL AND NOT EXISTS (
       SELECT 1 FROM listWishes WHERE listItemId = alone.listItemId AND planItemId NOT NULL)`,
  );
  return unwanted;
}
