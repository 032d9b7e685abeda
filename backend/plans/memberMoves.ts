import { userById } from '../accounts/accounts.ts';
import { onLastMemberJoining } from '../core/changes/memberMoves.ts';
import { run } from '../core/database/database.ts';
import { storedToday } from '../core/dates/localDate.ts';
import type { User } from '../core/graphql/context.ts';

/** Plans follow. If the new household has a plan of its own, the other one can still be copied from the past ones. */
onLastMemberJoining(({ userId, from, to }) => {
  run(
    `DELETE FROM plans WHERE householdId IN ? AND currentState <> 'PAST'
       AND NOT EXISTS (SELECT 1 FROM planItems WHERE planId = plans.id)`,
    [from, to],
  );
  run('UPDATE OR IGNORE plans SET householdId = ? WHERE householdId = ?', to, from);
  run(
    `UPDATE plans SET householdId = ?, currentState = 'PAST', syncToSl = 0, completedAt = ?
     WHERE householdId = ?`,
    to,
    storedToday(userById(userId) as User),
    from,
  );
});
