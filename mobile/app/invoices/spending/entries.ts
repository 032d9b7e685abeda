import type { Maybe } from '../../core/utils/maybe';

/** The charts' data come as JSON text; nothing readable counts as nothing spent. */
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
