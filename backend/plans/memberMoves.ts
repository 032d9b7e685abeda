import { onMemberMove } from '../core/changes/memberMoves.ts';
import { one, run } from '../core/database/database.ts';

/**
 * The last member to leave a household takes its plans along, unless the new household has plans
 * already.
 */
onMemberMove(({ from, to, purchases }) => {
  if (purchases !== 'taken along' || one('SELECT 1 FROM users WHERE householdId = ?', from)) return;
  run(
    `DELETE FROM plans WHERE householdId = ? AND currentState <> 'PAST'
       AND NOT EXISTS (SELECT 1 FROM planItems WHERE planId = plans.id)`,
    to,
  );
  run('UPDATE OR IGNORE plans SET householdId = ? WHERE householdId = ?', to, from);
});
