import { createHash } from 'node:crypto';
import { bestEffortWrite, run, scalar } from '../database/database.ts';
import { defineTables } from '../database/databaseUpdates.ts';
import { batchLoader } from '../database/loaders.ts';

defineTables('CREATE TABLE links (code TEXT PRIMARY KEY, query TEXT NOT NULL)');

/** What a link can lead to. The application recognises these names. */
type LinkTarget =
  | { link_type: 'recipe_detail'; recipe_id: string; title: string; publisher: string }
  | { link_type: 'product'; product_id: string; title: string; key?: string }
  | { link_type: 'template_plan'; plan_id: string; key?: string }
  | { link_type: 'household_invitation'; household: string };

const codeOf = (query: string) =>
  createHash('sha256').update(query).digest('base64url').slice(0, 12);

/** Stores the links of a whole answer at once. */
const codes = batchLoader((queries: readonly string[]) => {
  const links = queries.map(query => [codeOf(query), query]);
  bestEffortWrite(
    () => run`
      INSERT OR IGNORE INTO links (code, query)
      SELECT value ->> 0, value ->> 1 FROM json_each(${links})`,
  );
  return links.map(([code]) => code);
});

/**
 * Returns a short address that opens the application with the target in its query. The same target
 * always gets the same address.
 */
export const shortLink = async (origin: string, target: LinkTarget) =>
  `${origin}/links/${await codes.load(new URLSearchParams(target).toString())}`;

export const linkQuery = (code: string) =>
  scalar<string>('SELECT query FROM links WHERE code = ?', code);
