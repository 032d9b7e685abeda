import { all, one, scalar } from '../core/database/database.ts';
import { batchLoader } from '../core/database/loaders.ts';
import { joined, named, sql } from '../core/database/sql.ts';
import type { User } from '../core/graphql/context.ts';
import { type Sorting, sortingOf, stockToday, TAKES_IN } from './defaultCategories.ts';
import { purchaseById } from './purchaseAccess.ts';
import type { PantryCategory } from './tables.ts';

const idsInOrder = ({ sortKey, descending }: Sorting) => {
  const direction = descending ? sql`DESC` : sql`ASC`;
  return sql`json_group_array(id ORDER BY ${sortKey} ${direction}, id ${direction})`;
};

/**
 * Returns the ids of the purchases in each category, by category id. All categories are read
 * together, because reading them one by one takes several times as long.
 */
function categoryContents(user: User, categories: PantryCategory[], sortType?: string | null) {
  const { householdId } = user;
  const sortings = [...new Set(categories.map(({ name }) => sortingOf(name, sortType)))];
  const lists = Object.entries(TAKES_IN).map(
    ([name, rule]) => sql`json_group_array(id) FILTER (WHERE ${rule}) AS ${named(name)}`,
  );
  const orders = sortings.map(
    (sorting, index) => sql`${idsInOrder(sorting)} AS ${named(`order ${index}`)}`,
  );
  const read = one<Record<string, string>>`
    SELECT ${joined([...lists, ...orders], ', ')} FROM ${stockToday(user)}
    WHERE householdId = ${householdId}`;
  const filed = all<{ categoryId: number; ids: string }>(
    `SELECT categoryId, json_group_array(id) AS ids
     FROM purchases JOIN filedPurchases ON purchaseId = id
     WHERE householdId = ? AND status = 'IN_STOCK' GROUP BY categoryId`,
    householdId,
  );
  const idsIn = (list?: string): number[] => (list ? JSON.parse(list) : []);
  const byHand = new Map(filed.map(({ categoryId, ids }) => [categoryId, idsIn(ids)]));
  const places = new Map(
    sortings.map((sorting, index) => [
      sorting,
      new Map(idsIn(read?.[`order ${index}`]).map((id, place) => [id, place])),
    ]),
  );

  const contents = categories.map(({ id, name, isDefault }): [number, number[]] => {
    const ids = new Set([...(isDefault ? idsIn(read?.[name]) : []), ...(byHand.get(id) ?? [])]);
    const placeIn = places.get(sortingOf(name, sortType));
    return [id, [...ids].sort((a, b) => (placeIn?.get(a) ?? 0) - (placeIn?.get(b) ?? 0))];
  });
  return new Map(contents);
}

const chosenSortType = ({ id }: User) =>
  scalar<string | null>('SELECT purchaseSortType FROM userSettings WHERE id = ?', id);

type Wanted = { category: PantryCategory; user: User };

/**
 * Everything that an answer needs is read at once, even if it contains the same category several
 * times.
 */
const purchaseIdsIn = batchLoader<Wanted, number[]>(wanted => {
  const contents = new Map(
    [...Map.groupBy(wanted, ({ user }) => user)].map(([user, its]) => {
      const categories = new Map(its.map(({ category }) => [category.id, category]));
      const sortType = chosenSortType(user);
      return [user, categoryContents(user, [...categories.values()], sortType)];
    }),
  );
  return wanted.map(({ category, user }) => contents.get(user)?.get(category.id) ?? []);
});

/**
 * Returns the user's categories. Their purchases are only read if the query selects them or their
 * number.
 */
export const withContents = (
  categories: PantryCategory[],
  user: User,
  firstPurchases?: number | null,
) =>
  categories.map(category => ({
    ...category,
    totalCount: async () => (await purchaseIdsIn.load({ category, user })).length,
    purchases: async () => {
      const ids = await purchaseIdsIn.load({ category, user });
      const shown = ids.slice(0, firstPurchases ?? undefined);
      return {
        edges: () => shown.map(id => ({ node: purchaseById(id), cursor: String(id) })),
        pageInfo: { hasNextPage: ids.length > shown.length, hasPreviousPage: false },
        totalCount: ids.length,
      };
    },
  }));
