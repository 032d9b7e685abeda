import { rowLoader } from '../core/loaders.ts';
import type { Store } from './tables.ts';

export const storeById = rowLoader<Store>('stores');
