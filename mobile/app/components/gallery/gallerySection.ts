import type { ReactNode } from 'react';

/** Shared components of one kind, each in its states. */
export type GallerySection = { title: string; pieces: { name: string; piece: ReactNode }[] };
