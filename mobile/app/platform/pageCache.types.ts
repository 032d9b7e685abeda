import type { ComponentType } from 'react';

/** The copies of web pages that all pages of the application share; some platforms have none. */
export type PageCache = {
  exists: boolean;
  clear: () => void;
  /** Must be on the screen for `clear` to work: only an open page reaches the cache. */
  Holder: ComponentType<{ uri: string }>;
};
