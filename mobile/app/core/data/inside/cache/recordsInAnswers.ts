/** The new values of some fields, by the cache's id of the record. */
export type ChangedRecords = ReadonlyMap<string, object>;

/** The cache's ids of records, such as `PlanItemNode:7`. */
type CacheIds = Pick<ReadonlyMap<string, unknown>, 'has' | 'keys'>;

/** Looking through a shorter list is faster than keeping an index of it. */
const SHORTEST_WITH_INDEX = 30;

/** In which rows a record occurs, by its id. Records of different types can have the same one. */
type Index = ReadonlyMap<string, number | readonly number[]>;

/** Stays true, because cached lists are replaced and never changed. */
const indexes = new WeakMap<readonly unknown[], Index>();

function indexOf(list: readonly unknown[]): Index {
  const known = indexes.get(list);
  if (known) return known;
  const index = new Map<string, number | number[]>();
  const note = (id: string, row: number) => {
    const rows = index.get(id);
    if (rows === undefined) index.set(id, row);
    else if (typeof rows === 'object') rows.push(row);
    else if (rows !== row) index.set(id, [rows, row]);
  };
  const read = (value: unknown, row: number) => {
    if (isPlain(value)) return;
    const part = value as CachedRecord;
    if (typeof part.id === 'string') note(part.id, row);
    for (const name in part) read(part[name], row);
  };
  list.forEach(read);
  indexes.set(list, index);
  return index;
}

/** In a long list, this costs what is looked for, and not what is stored. */
function rowsWith(cacheIds: CacheIds, list: readonly unknown[]): Iterable<number> {
  if (list.length < SHORTEST_WITH_INDEX) return list.keys();
  const index = indexOf(list);
  const ids = Array.from(cacheIds.keys(), cacheId => cacheId.slice(cacheId.indexOf(':') + 1));
  return new Set(ids.flatMap(id => index.get(id) ?? []));
}

const arePlain = (changes: ChangedRecords) =>
  [...changes.values()].every(change => Object.values(change).every(isPlain));

function withRecordsInList(list: readonly unknown[], changes: ChangedRecords) {
  let changed: unknown[] | undefined;
  for (const row of rowsWith(changes, list)) {
    const entry = withRecords(list[row], changes);
    if (entry === list[row]) continue;
    changed ??= [...list];
    changed[row] = entry;
  }
  if (!changed) return list;
  const index = indexes.get(list);
  if (index && arePlain(changes)) indexes.set(changed, index);
  return changed;
}

/**
 * Replaces fields of records inside an answer that is cached as a whole. Parts in which nothing
 * changes stay the same objects: otherwise an unsaved change would cover the whole answer, and hide
 * newer ones.
 */
export function withRecords(value: unknown, changes: ChangedRecords): unknown {
  if (isPlain(value)) return value;
  if (Array.isArray(value)) return withRecordsInList(value, changes);
  const record = value as CachedRecord;
  const news: CachedRecord = {};
  for (const name in record) {
    const field = withRecords(record[name], changes);
    if (field !== record[name]) news[name] = field;
  }
  const change = changes.get(`${record.__typename}:${record.id}`);
  for (const [name, field] of Object.entries(change ?? {})) {
    if (name in record && record[name] !== field) news[name] = field;
  }
  return Object.keys(news).length > 0 ? { ...record, ...news } : record;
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

/** Returns an answer without the rows of these records, and the same object if it has none. */
export function withoutRecords(answer: unknown, cacheIds: CacheIds): unknown {
  if (isPlain(answer)) return answer;
  if (Array.isArray(answer)) {
    const rows = new Set(rowsWith(cacheIds, answer));
    const left = answer.flatMap((entry, row) => {
      if (!rows.has(row)) return [entry];
      const { __typename, id } = entry?.node ?? {};
      return cacheIds.has(`${__typename}:${id}`) ? [] : [withoutRecords(entry, cacheIds)];
    });
    const isSame =
      left.length === answer.length && left.every((entry, row) => entry === answer[row]);
    return isSame ? answer : left;
  }
  const value = answer as CachedRecord;
  const news: CachedRecord = {};
  for (const name in value) {
    const field = withoutRecords(value[name], cacheIds);
    if (field !== value[name]) news[name] = field;
  }
  return Object.keys(news).length > 0 ? { ...value, ...news } : value;
}

/** Calls `onFound` wherever one of these records stands in an answer that is cached as a whole. */
export function findRecords(answer: unknown, cacheIds: CacheIds, onFound: Visit) {
  if (isPlain(answer)) return;
  if (Array.isArray(answer)) {
    for (const row of rowsWith(cacheIds, answer)) findRecords(answer[row], cacheIds, onFound);
    return;
  }
  const value = answer as CachedRecord;
  for (const name in value) findRecords(value[name], cacheIds, onFound);
  const id = `${value.__typename}:${value.id}`;
  if (cacheIds.has(id)) onFound(id, value);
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
