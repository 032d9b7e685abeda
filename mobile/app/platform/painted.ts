const HIDDEN_WINDOW_MS = 500;

/** Resolves when what was drawn last is on screen. A hidden window paints nothing: there, soon. */
export const painted = () =>
  new Promise<void>(resolve => {
    requestAnimationFrame(() => setTimeout(resolve, 0));
    setTimeout(resolve, HIDDEN_WINDOW_MS);
  });
