import { onLastMemberJoining } from '../core/changes/memberMoves.ts';
import { run } from '../core/database/database.ts';

onLastMemberJoining(({ from, to }) => {
  run(
    `UPDATE shoppingListItems AS brought SET householdId = ?2 WHERE householdId = ?1
     AND NOT EXISTS (
       SELECT 1 FROM shoppingListItems AS known WHERE known.householdId = ?2 AND (
         known.productId = brought.productId OR known.recipeId = brought.recipeId
         OR (known.title = brought.title COLLATE NOCASE AND known.onTheList AND NOT known.deleted)))`,
    from,
    to,
  );
  run('UPDATE OR IGNORE listRecipes SET householdId = ? WHERE householdId = ?', to, from);
});
