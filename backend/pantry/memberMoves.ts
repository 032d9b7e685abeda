import { tidyHousehold } from '../accounts/households.ts';
import { type MemberMove, onLastMemberJoining, onMemberMove } from '../core/changes/memberMoves.ts';
import { all, column, db, one, run, transaction } from '../core/database/database.ts';
import { withoutLimits } from '../core/database/rowLimits.ts';
import { seenBy } from '../invoices/invoices.ts';
import { changeStock } from '../products/stockChange.ts';
import { fileByProduct } from './categories.ts';

/**
 * Moves the member's invoices. If both households have imported the same order, only
 * one of them is kept.
 */
function takeInvoices({ userId, from, to, purchases, joinedAt }: MemberMove) {
  const isLast = !one('SELECT 1 FROM users WHERE householdId = ?', from);
  run`
    DELETE FROM invoices WHERE householdId = ${from} AND (userId = ${userId} OR ${isLast})
    AND (storeId, orderId) IN (SELECT storeId, orderId FROM invoices WHERE householdId = ${to})`;
  const isSeen = seenBy({ id: userId, householdId: from });
  // What another member has hidden stays hidden.
  run`
    UPDATE invoices SET householdId = ${to}, userId = iif(${isSeen}, ${userId}, userId)
    WHERE householdId = ${from} AND (${isLast} OR userId = ${userId} AND (
      ${purchases === 'taken along'} OR importSource = 'STORE' AND ${purchases === 'parted'}
      OR recordedAt < ${joinedAt}))`;
}

/**
 * Selects what follows the member: what is on their invoices, and what they have brought. The last
 * one to leave takes everything, which is theirs from then on, also what former members have left.
 */
const following = ({ userId, from, to, purchases, joinedAt }: MemberMove) =>
  column<number>`
    SELECT id FROM purchases WHERE householdId = ${from} AND (
      NOT EXISTS (SELECT 1 FROM users WHERE householdId = ${from})
      OR invoiceId IN (SELECT id FROM invoices WHERE householdId = ${to})
      OR invoiceId IS NULL AND userId = ${userId}
        AND (${purchases === 'taken along'} OR recordedAt < ${joinedAt}))`;

function takePurchases(move: MemberMove) {
  const { userId, to } = move;
  const theirs = following(move);
  run`UPDATE purchases SET householdId = ${to}, userId = ${userId} WHERE id IN ${theirs}`;
  // Purchases leave the categories of the former household.
  run('DELETE FROM filedPurchases WHERE purchaseId IN ?', theirs);
  fileByProduct(to, theirs);
}

/** What is planned in either household may be missing from now on, or not any more. */
const changeBothStocks = (move: MemberMove, change: (move: MemberMove) => void) =>
  changeStock(move.from, () => changeStock(move.to, () => change(move)));

/**
 * What stays belongs to the household. A member who came back would otherwise have brought it, and
 * take it along. Invoices that nobody else sees stay theirs.
 */
function leaveTheRest({ userId, from }: MemberMove) {
  run`UPDATE purchases SET userId = NULL WHERE householdId = ${from} AND userId = ${userId}`;
  const isSeenByAll = seenBy({ id: null, householdId: from });
  run`UPDATE invoices SET userId = NULL WHERE userId = ${userId} AND ${isSeenByAll}`;
}

function takeAlong(move: MemberMove) {
  takeInvoices(move);
  takePurchases(move);
}

/** What the new household prefers stays as it is. */
onLastMemberJoining(({ from, to }) => {
  run`UPDATE OR IGNORE preferredProducts SET householdId = ${to} WHERE householdId = ${from}`;
});

onMemberMove(move => {
  const isLast = !one('SELECT 1 FROM users WHERE householdId = ?', move.from);
  // Whoever is alone and wants an empty household begins anew.
  if (move.purchases !== 'left behind' || !isLast) changeBothStocks(move, takeAlong);
  // The member's connections move, too, and would otherwise import the orders again that have
  // stayed.
  run`
    INSERT OR IGNORE INTO deletedOrders (householdId, storeId, orderId)
    SELECT ${move.to}, storeId, orderId FROM invoices
    WHERE householdId = ${move.from} AND userId = ${move.userId} AND orderId NOT NULL
    UNION SELECT ${move.to}, storeId, orderId FROM deletedOrders WHERE householdId = ${move.from}`;
  leaveTheRest(move);
});

/**
 * Earlier versions moved a thousand purchases at a time. What still followed somebody when the server
 * was updated arrives now.
 */
export function finishEarlierMoves() {
  if (!one("SELECT 1 FROM sqlite_schema WHERE name = 'unfinishedMoves'")) return;
  const moves = all<MemberMove>(
    `SELECT userId, fromHousehold AS "from", toHousehold AS "to", joinedAt, purchases
     FROM unfinishedMoves ORDER BY id`,
  );
  transaction(() =>
    withoutLimits(() => {
      for (const move of moves) {
        changeBothStocks(move, takePurchases);
        leaveTheRest(move);
        tidyHousehold(move.from);
      }
      db.exec('DROP TABLE unfinishedMoves');
    }),
  );
}
