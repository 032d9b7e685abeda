const HIDDEN_WINDOW_MS = 500;

/**
 * Resolves when the last changes are visible, which is certain after the next frame. A hidden
 * window has no frames, so there it resolves after half a second.
 */
export const afterPaint = () =>
  new Promise<void>(resolve => {
    requestAnimationFrame(() => requestAnimationFrame(() => setTimeout(resolve, 0)));
    setTimeout(resolve, HIDDEN_WINDOW_MS);
  });
