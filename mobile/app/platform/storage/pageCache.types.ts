import type { ComponentType } from 'react';

/** The cache that all web views share. Some platforms have none. */
export type PageCache = {
  exists: boolean;
  clear: () => void;
  /** An invisible web view, which must be rendered for `clear` to work. */
  Holder: ComponentType<{ uri: string }>;
};
