import { all } from '../database/database.ts';
import { MEGABYTE } from '../diskSpace.ts';
import { assembleSchema } from '../graphql/schema.ts';

// Prints who stores most:
//   npm run storage -w backend

await assembleSchema();
const MOST_SHOWN = 20;

const households = all<{ household: number; members: string; bytes: number; records: number }>(
  `SELECT householdId AS household, group_concat(users.id, ', ') AS members,
     sum((SELECT coalesce(sum(bytes), 0) FROM uploads WHERE userId = users.id)) AS bytes,
     sum((SELECT count(*) FROM products WHERE publishedById = users.id)
       + (SELECT count(*) FROM recipes WHERE publishedById = users.id))
       + (SELECT count(*) FROM purchases WHERE purchases.householdId = users.householdId) AS records
   FROM users GROUP BY householdId ORDER BY bytes + 500 * records DESC LIMIT ?`,
  MOST_SHOWN,
);
for (const { members, bytes, records } of households) {
  const pictures = (bytes / MEGABYTE).toFixed(1).padStart(8);
  console.log(
    `${pictures} MB of pictures, ${String(records).padStart(6)} purchases, products and recipes: users ${members}`,
  );
}
