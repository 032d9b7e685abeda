const HIDDEN_WINDOW_MS = 500;

/**
 * Resolves when what was drawn last is on screen, which is certain when the frame after it begins. A
 * hidden window has no frames: there, soon.
 */
export const painted = () =>
  new Promise<void>(resolve => {
    requestAnimationFrame(() => requestAnimationFrame(() => setTimeout(resolve, 0)));
    setTimeout(resolve, HIDDEN_WINDOW_MS);
  });
