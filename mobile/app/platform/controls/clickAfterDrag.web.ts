const stop = (event: Event) => event.stopPropagation();

/**
 * A browser sends a click to the element on which a drag ends. Call this during a drag to ignore
 * that click.
 */
export const ignoreClickAfterDrag = () => {
  // Without a pressed button, for example when a key or a timer moves something, no click will
  // follow.
  if (!document.querySelector(':active')) return;
  const untilDragEnds = new AbortController();
  const ignoreNextClick = () => {
    untilDragEnds.abort();
    window.addEventListener('click', stop, { capture: true });
    // The click arrives before this timer runs. Any later click is a new one by the user.
    setTimeout(() => window.removeEventListener('click', stop, { capture: true }));
  };
  const options = { capture: true, signal: untilDragEnds.signal };
  window.addEventListener('pointerup', ignoreNextClick, options);
  window.addEventListener('pointercancel', () => untilDragEnds.abort(), options);
};
