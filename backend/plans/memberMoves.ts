import { onLastMemberJoining } from '../core/changes/memberMoves.ts';
import { run } from '../core/database/database.ts';

/** Plans follow unless the new household has plans already. */
onLastMemberJoining(({ from, to }) => {
  run(
    `DELETE FROM plans WHERE householdId = ? AND currentState <> 'PAST'
       AND NOT EXISTS (SELECT 1 FROM planItems WHERE planId = plans.id)`,
    to,
  );
  run('UPDATE OR IGNORE plans SET householdId = ? WHERE householdId = ?', to, from);
});
