import type { PageCache } from './pageCache.types';

export const pageCache: PageCache = { exists: false, clear: () => {}, Holder: () => null };
