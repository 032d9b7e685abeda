import { run } from '../core/database.ts';
import { FOODS, type Food, foodWithName } from './catalog.ts';
import { linesOf } from './textFiles.ts';

type Keeping = { warning: number; expired: number };

/**
 * How long food keeps, by the name of the food or, in brackets, of its category. `keeping.txt`
 * explains its form.
 */
const KEEPING = new Map<string, Keeping>(
  linesOf('keeping.txt').flatMap(line => {
    const [days, names] = line.split(': ');
    const [warning, expired] = days.split('/').map(Number);
    return names.split(', ').map(name => [name, { warning, expired }] as const);
  }),
);

/**
 * Returns how long a food keeps, or else a more general one: red onions keep as long as onions. For
 * unknown food, the category decides.
 */
function keepingOf({ name, countsAs }: Food): Keeping | undefined {
  const own = KEEPING.get(name);
  if (own) return own;
  const kinds = countsAs.flatMap(other => foodWithName(other) ?? []);
  return kinds.map(keepingOf).find(Boolean);
}

export function updateKeeping() {
  const foods = FOODS.map(food => ({ name: food.name, ...keepingOf(food) }));
  run(
    `UPDATE coreIngredients SET daysUntilExpirationWarning = value ->> 'warning', daysUntilExpired = value ->> 'expired'
     FROM json_each(?) WHERE name = value ->> 'name'`,
    JSON.stringify(foods),
  );
  const shelves = [...KEEPING]
    .filter(([name]) => name.startsWith('['))
    .map(([name, keeping]) => ({ name: name.slice(1, -1), ...keeping }));
  run(
    `UPDATE productCategories SET daysUntilExpirationWarning = value ->> 'warning', daysUntilExpired = value ->> 'expired'
     FROM json_each(?) WHERE name = value ->> 'name' AND parentId NOT NULL`,
    JSON.stringify(shelves),
  );
}
