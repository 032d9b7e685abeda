import { stepsBeforeMove } from '../core/changes/memberMoves.ts';
import { column, run, transaction, type Value } from '../core/database/database.ts';
import type { Context, Member, User } from '../core/graphql/context.ts';
import { letOthersGoFirst } from '../core/processes/turns.ts';
import { householdsWith } from '../products/tables.ts';
import { membersOf } from './households.ts';

// A household can have 20,000 purchases, and recipes as long as books. Deleting or copying them all
// when somebody leaves would keep everybody waiting, so most of it is done before, in parts. Whoever
// is interrupted hasn't left yet, and can go on.

/** Resolves when the server may go on. */
type Pause = () => Promise<unknown>;

/** Returns the pause in which the requests of others are answered. */
export const pauseOf =
  ({ turn }: Context): Pause =>
  () =>
    letOthersGoFirst(turn);

type Rows = { ids: number[]; remove: (ids: number[]) => void };

const rows = (table: string, condition: string, ...values: Value[]): Rows => ({
  ids: column<number>(`SELECT id FROM ${table} WHERE ${condition}`, ...values),
  // The condition may not hold any more: others go on between the parts.
  remove: ids => run(`DELETE FROM ${table} WHERE ${condition} AND id IN ?`, ...values, ids),
});

/** So few rows are deleted at once, so that all happens or nothing. */
const FEW_ROWS = 3000;
const ROWS_OF_PART = 500;

async function deleteInParts(owned: Rows[], pause: Pause) {
  for (const { ids, remove } of owned) {
    for (let first = 0; first < ids.length; first += ROWS_OF_PART) {
      remove(ids.slice(first, first + ROWS_OF_PART));
      await pause();
    }
  }
}

const FEW_STEPS = 5;

async function doInSteps(steps: (() => void)[], pause: Pause) {
  for (const step of steps) {
    transaction(step);
    await pause();
  }
}

function endAfter<Answer>(user: Member, owned: Rows[], pause: Pause, end: () => Answer) {
  const total = owned.reduce((sum, { ids }) => sum + ids.length, 0);
  const steps = stepsBeforeMove(user);
  if (total <= FEW_ROWS && steps.length <= FEW_STEPS) return end();
  return doInSteps(steps, pause)
    .then(() => deleteInParts(owned, pause))
    .then(() => transaction(end));
}

/** Calls `move` when those who stay have what they keep of the member. */
export const moveAway = <Answer>(member: Member, pause: Pause, move: () => Answer) =>
  endAfter(member, [], pause, move);

const livesAlone = ({ householdId }: User) => membersOf(householdId).length === 1;

const leftBehind = ({ householdId }: User) =>
  ['purchases', 'plans', 'shoppingListItems'].map(table =>
    rows(table, 'householdId = ?', householdId),
  );

/** Calls `leave` when most of what the user leaves behind is deleted, unless others stay. */
export const leaveEmpty = <Answer>(user: User, pause: Pause, leave: () => Answer) =>
  endAfter(user, livesAlone(user) ? leftBehind(user) : [], pause, leave);

/** Calls `end` when most of what ends with an account is deleted. Other members keep it all. */
export const endAccount = <Answer>(user: User, pause: Pause, end: () => Answer) =>
  endAfter(
    user,
    livesAlone(user)
      ? [
          ...leftBehind(user),
          rows('invoices', 'householdId = ?', user.householdId),
          // Other households keep the recipes and products that they use.
          rows(
            'recipes',
            `publishedById = ? AND NOT EXISTS (
               SELECT 1 FROM keptRecipes WHERE recipeId = recipes.id)`,
            user.id,
          ),
          rows(
            'products',
            `publishedById = ? AND NOT EXISTS (
               SELECT 1 FROM (${householdsWith('products.id')}) WHERE householdId <> ?)`,
            user.id,
            user.householdId,
          ),
        ]
      : [],
    pause,
    end,
  );
