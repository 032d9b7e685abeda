import type { CaretAtEnd } from './caretAtEnd.types';

// Phones place the cursor at the end by themselves.
export const caretAtEnd: CaretAtEnd = {};
