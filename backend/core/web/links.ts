import { createHash } from 'node:crypto';
import { bestEffortWrite, run, scalar } from '../database/database.ts';
import { defineTables } from '../database/databaseUpdates.ts';

defineTables('CREATE TABLE links (code TEXT PRIMARY KEY, query TEXT NOT NULL)');

/** What a link can lead to. The application recognises these names. */
type LinkTarget =
  | { link_type: 'recipe_detail'; recipe_id: string; title: string; publisher: string }
  | { link_type: 'product'; product_id: string; title: string; key?: string }
  | { link_type: 'template_plan'; plan_id: string; key?: string }
  | { link_type: 'household_invitation'; household: string };

/**
 * Returns a short address that opens the application with the target in its query. The same target
 * always gets the same address.
 */
export function shortLink(origin: string, target: LinkTarget) {
  const query = new URLSearchParams(target).toString();
  const code = createHash('sha256').update(query).digest('base64url').slice(0, 12);
  bestEffortWrite(() => run`INSERT OR IGNORE INTO links (code, query) VALUES (${code}, ${query})`);
  return `${origin}/links/${code}`;
}

export const linkQuery = (code: string) =>
  scalar<string>('SELECT query FROM links WHERE code = ?', code);
