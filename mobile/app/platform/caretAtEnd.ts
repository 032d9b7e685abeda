import type { CaretAtEnd } from './caretAtEnd.types';

// The phone begins there by itself.
export const caretAtEnd: CaretAtEnd = {};
