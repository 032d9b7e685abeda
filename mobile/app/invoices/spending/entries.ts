import type { Maybe } from '../../core/utils/maybe';

/**
 * Parses a chart's data, which the back end sends as JSON text. Returns no entries when the text
 * can't be read.
 */
export function entriesIn<Entry extends { total: number }>(data: Maybe<string>): Entry[] {
  try {
    const entries: unknown = JSON.parse(data || '[]');
    return Array.isArray(entries) ? entries : [];
  } catch {
    return [];
  }
}

export const spentIn = <Entry extends { total: number }>(data: Maybe<string>) =>
  entriesIn<Entry>(data).filter(({ total }) => total > 0);
