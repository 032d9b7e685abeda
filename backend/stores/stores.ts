import { one } from '../core/database/database.ts';
import { rowLoader } from '../core/database/loaders.ts';
import { notFound } from '../core/refusals/errors.ts';
import type { Store } from './tables.ts';

export const storeById = rowLoader<Store>('stores');

/** Returns the store with an id that a user has sent. */
export const findStore = (id: unknown) =>
  one<Store>`SELECT * FROM stores WHERE id = ${Number(id ?? 0)}`;

export const existingStore = (id: unknown): Store => findStore(id) ?? notFound('Store');
