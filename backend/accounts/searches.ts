import { all, bestEffortWrite, run } from '../core/database/database.ts';
import { joined, named, sql, type Value } from '../core/database/sql.ts';
import { wholeList } from '../core/graphql/connections.ts';
import type { Context } from '../core/graphql/context.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { isTooLong } from './accounts.ts';

type SearchType = 'PLAN' | 'RECIPE' | 'SHOP' | 'PRODUCT' | 'ARTICLE' | 'STORE_PRODUCTS';

/**
 * Called by the resolvers of the searches, because the application doesn't report what was searched
 * for.
 */
export function recordSearch(context: Context, searchType: SearchType, term?: string | null) {
  const searchTerm = term?.trim();
  if (context.isRefresh || !searchTerm || isTooLong(searchTerm)) return;
  remember('searches', { userId: context.requireUser().id, searchType, searchTerm });
}

/** `filters` contains the fields of `RecipeFilterSearchNode` that are set. */
export function recordRecipeFilterSearch(context: Context, filters: Record<string, unknown>) {
  if (context.isRefresh || Object.keys(filters).length === 0) return;
  const userId = context.requireUser().id;
  remember('recipeFilterSearches', { userId, filters: JSON.stringify(filters) });
}

/**
 * Replaces the row of an earlier search for the same, so that it gets the newest id and moves to
 * the top.
 */
const remember = (table: 'searches' | 'recipeFilterSearches', search: Record<string, Value>) =>
  bestEffortWrite(
    () =>
      run`
        REPLACE INTO ${named(table)} (${named(...Object.keys(search))})
        SELECT ${joined(
          Object.values(search).map(value => sql`${value}`),
          ', ',
        )}`,
  );

export const searchResolvers = defineResolvers({
  Query: {
    recentSearches: (_, { first, searchType }, context) =>
      wholeList(
        all<{ id: number; searchTerm: string; searchType: SearchType }>`
          SELECT * FROM searches WHERE userId = ${context.requireUser().id}
          AND searchType = coalesce(${searchType}, searchType)
          ORDER BY id DESC LIMIT ${Math.max(first ?? 5, 0)}`,
      ),
    recentRecipeFilterSearches: (_, __, context) =>
      all<{ id: number; filters: string }>`
        SELECT id, filters FROM recipeFilterSearches WHERE userId = ${context.requireUser().id}
        ORDER BY id DESC LIMIT 5`.map(({ id, filters }) => ({ id, ...JSON.parse(filters) })),
  },
});
