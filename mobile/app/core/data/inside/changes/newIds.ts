import { randomUUID } from '../../../../platform/storage/randomUUID';

const NEW = 'new ';

/** Returns the id of a new record until the back end has given it one. */
export const newId = () => `${NEW}${randomUUID()}`;
export const isSaved = (id: string) => !id.startsWith(NEW);

/** Replaces the id of a new record that the back end hasn't created, because others were faster. */
export const NEVER_SAVED = 'never saved';

type Row = { node: { id: string; temporaryId: string | null } };

/**
 * The list may have been read again before the answer to an addition arrives. Until then, the new
 * record keeps the device's id, because the user's further changes refer to that one.
 */
export const withDeviceId = <Known extends Row>(rows: readonly Known[], id: string) =>
  rows.map(row => (row.node.temporaryId === id ? { ...row, node: { ...row.node, id } } : row));

/** Whether a record got the id `NEVER_SAVED`. Expects the cache's id, such as `PlanItemNode:7`. */
export const isNeverSaved = (cacheId: string) => cacheId.endsWith(`:${NEVER_SAVED}`);

/** Like `isSaved`, for the cache's id of a record, such as `PlanItemNode:7`. */
export const isNewRecord = (cacheId: string) => cacheId.includes(`:${NEW}`);
