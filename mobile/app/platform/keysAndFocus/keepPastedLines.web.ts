import { joinLines } from './joinLines';
import type { KeepPastedLines, LinesField } from './keepPastedLines.types';

/** Browsers would write "milk eggs" for two lines. */
export const keepPastedLines: KeepPastedLines = field =>
  (field as unknown as HTMLInputElement).addEventListener('paste', event => {
    const text = event.clipboardData?.getData('text/plain') ?? '';
    const line = joinLines(text);
    if (line === text) return;
    event.preventDefault();
    // Although it is deprecated, nothing else keeps the browser's undo and the field's greatest
    // length.
    document.execCommand('insertText', false, line);
  });

export const LINES_FIELD: LinesField = {};
