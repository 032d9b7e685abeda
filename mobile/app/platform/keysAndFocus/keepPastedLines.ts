import type { KeepPastedLines, LinesField } from './keepPastedLines.types';

/** Phones keep the line breaks, but only in this field. */
export const keepPastedLines: KeepPastedLines = () => {};

/** The return key still submits. */
export const LINES_FIELD: LinesField = { multiline: true, submitBehavior: 'submit' };
