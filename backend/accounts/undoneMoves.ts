import { existsSync } from 'node:fs';
import { resolve } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { databaseIn } from '../core/database/copyData.ts';
import { all } from '../core/database/database.ts';
import { sql } from '../core/database/sql.ts';
import type { User } from '../core/graphql/context.ts';
import { assembleSchema } from '../core/graphql/schema.ts';

// After a restore, prints who is in a household again that they had left, or from which
// they had been removed:
//   npm run separated -w backend -- <folder of the former data>

type Known = Pick<User, 'id' | 'accountKey' | 'householdId' | 'email'>;
const USERS = sql`SELECT id, accountKey, householdId, email FROM users`;

/** Returns the pairs that share a household now, but didn't in the former data. */
export function undoneSeparations(formerFolder: string) {
  const file = databaseIn(formerFolder);
  if (!existsSync(file)) throw new Error(`There are no data in ${formerFolder}`);
  const database = new DatabaseSync(file, { readOnly: true });
  const former = new Map(
    (database.prepare(USERS.text).all() as Known[]).map(user => [user.id, user]),
  );
  database.close();

  const members = Map.groupBy(all<Known>`${USERS}`, ({ householdId }) => householdId);
  const householdBefore = ({ id, accountKey }: Known) => {
    const user = former.get(id);
    return user?.accountKey === accountKey ? user?.householdId : undefined;
  };
  return [...members.values()].flatMap(household =>
    household.flatMap((user, place) =>
      household.slice(place + 1).flatMap(other => {
        const [before, othersBefore] = [householdBefore(user), householdBefore(other)];
        return before && othersBefore && before !== othersBefore ? [[user, other]] : [];
      }),
    ),
  );
}

if (import.meta.main) {
  const [folder] = process.argv.slice(2);
  try {
    if (!folder) throw new Error('Please name the folder of the former data');
    await assembleSchema();
    const pairs = undoneSeparations(resolve(process.env.INIT_CWD ?? '.', folder));
    for (const pair of pairs) {
      console.log(pair.map(({ id, email }) => `user ${id} (${email ?? 'a guest'})`).join(' and '));
    }
    if (pairs.length === 0) console.log('Nobody is in a household again that they had left.');
  } catch (error) {
    console.error((error as Error).message);
    process.exitCode = 1;
  }
}
