import type { KeepPastedLines } from './keepPastedLines.types';

/** Phones keep the line breaks in the text. */
export const keepPastedLines: KeepPastedLines = () => {};
