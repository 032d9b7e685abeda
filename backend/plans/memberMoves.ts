import { userById } from '../accounts/accounts.ts';
import { onLastMemberJoining, onMemberMove } from '../core/changes/memberMoves.ts';
import { run } from '../core/database/database.ts';
import { storedToday } from '../core/dates/localDate.ts';
import type { User } from '../core/graphql/context.ts';
// Those who stay first get their copies, before private recipes leave the plans.
import '../recipes/keptRecipes.ts';

/**
 * Plans follow. If the new household has a plan of its own, the other one can still be
 * copied from the past ones.
 */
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

/**
 * Whoever moves out takes their private recipes along. The others have got copies of what they are
 * about to cook, and keep the names of all other dishes.
 */
onMemberMove(({ userId, from }) =>
  run(
    `UPDATE planItems SET recipeId = NULL, note = recipes.title FROM recipes
     WHERE recipes.id = recipeId AND publishedById = ?1 AND NOT published
       AND planId IN (SELECT id FROM plans WHERE householdId = ?2)
       AND EXISTS (SELECT 1 FROM users WHERE householdId = ?2)`,
    userId,
    from,
  ),
);
