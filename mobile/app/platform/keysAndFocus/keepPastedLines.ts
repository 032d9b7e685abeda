import { Platform } from 'react-native';
import type { KeepPastedLines, LinesField } from './keepPastedLines.types';

/** Phones keep the line breaks in the text. */
export const keepPastedLines: KeepPastedLines = () => {};

/**
 * Except for iPhones: there, a field with a single line gets spaces instead. One with several lines
 * keeps the breaks, and still submits with the return key.
 */
export const LINES_FIELD: LinesField =
  Platform.OS === 'ios' ? { multiline: true, submitBehavior: 'submit' } : {};
