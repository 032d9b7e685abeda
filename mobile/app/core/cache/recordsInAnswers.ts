/** The new values of some fields, by the cache's id of the record. */
export type ChangedRecords = ReadonlyMap<string, object>;

/**
 * Replaces fields of records inside an answer that is cached as a whole. Parts in which nothing
 * changes stay the same objects: otherwise an unsaved change would cover the whole answer, and hide
 * newer ones.
 */
export function withRecords(value: unknown, changes: ChangedRecords): unknown {
  if (!value || typeof value !== 'object') return value;
  if (Array.isArray(value)) {
    const entries = value.map(entry => withRecords(entry, changes));
    return entries.some((entry, index) => entry !== value[index]) ? entries : value;
  }
  const record = value as Record<string, unknown>;
  let changed = record;
  for (const name in record) {
    const field = withRecords(record[name], changes);
    if (field === record[name]) continue;
    if (changed === record) changed = { ...record };
    changed[name] = field;
  }
  const change = changes.get(`${record.__typename}:${record.id}`);
  const news = Object.entries(change ?? {}).filter(
    ([name, field]) => name in changed && changed[name] !== field,
  );
  return news.length > 0 ? { ...changed, ...Object.fromEntries(news) } : changed;
}

export type CachedRecord = Record<string, unknown>;
/** Receives the record and the cache's id of it, such as `PlanItemNode:7`. */
export type Visit = (id: string, record: CachedRecord) => void;

export const isPlain = (value: unknown) => value === null || typeof value !== 'object';

export function visitRecord(value: CachedRecord, visit: Visit) {
  if (value.__typename && value.id) visit(`${value.__typename}:${value.id}`, value);
}

/** Calls `visit` for each record in an answer. */
export function forEachRecord(answer: unknown, visit: Visit) {
  if (isPlain(answer)) return;
  const value = answer as CachedRecord;
  for (const name in value) forEachRecord(value[name], visit);
  visitRecord(value, visit);
}

/** The fields of each record in an answer, without other records. */
export function plainFieldsIn(answer: unknown): ChangedRecords {
  const found = new Map<string, object>();
  forEachRecord(answer, (id, record) => {
    const fields = Object.entries(record).filter(([, value]) => isPlain(value));
    found.set(id, { ...found.get(id), ...Object.fromEntries(fields) });
  });
  return found;
}
