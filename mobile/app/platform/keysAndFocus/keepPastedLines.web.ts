import type { KeepPastedLines } from './keepPastedLines.types';

/** Browsers would write "milk eggs" for two lines. This separates them: "milk • eggs". */
export const keepPastedLines: KeepPastedLines = field =>
  (field as unknown as HTMLInputElement).addEventListener('paste', event => {
    const lines =
      event.clipboardData
        ?.getData('text/plain')
        .trim()
        .split(/\s*\n\s*/) ?? [];
    if (lines.length < 2) return;
    event.preventDefault();
    // Although it is deprecated, nothing else keeps the browser's undo and the field's greatest length.
    document.execCommand('insertText', false, lines.join(' • '));
  });
