import { onMemberMove } from '../core/changes/memberMoves.ts';
import { one, run } from '../core/database/database.ts';

/** The last member to leave a household takes its shopping list along. */
onMemberMove(({ from, to, purchases }) => {
  if (purchases !== 'taken along' || one('SELECT 1 FROM users WHERE householdId = ?', from)) return;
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
