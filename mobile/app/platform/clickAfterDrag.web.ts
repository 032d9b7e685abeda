const stop = (event: Event) => event.stopPropagation();

/**
 * The browser clicks whatever the pointer is released on. Called while something is being dragged,
 * this keeps the drag from also pressing it.
 */
export const ignoreClickAfterDrag = () => {
  // What moves without a pressed pointer, by a key or a timer, ends in no click.
  if (!document.querySelector(':active')) return;
  const untilDragEnds = new AbortController();
  const ignoreNextClick = () => {
    untilDragEnds.abort();
    window.addEventListener('click', stop, { capture: true });
    // A click belongs to the same task as the release; a later one is the user's next.
    setTimeout(() => window.removeEventListener('click', stop, { capture: true }));
  };
  const options = { capture: true, signal: untilDragEnds.signal };
  window.addEventListener('pointerup', ignoreNextClick, options);
  window.addEventListener('pointercancel', () => untilDragEnds.abort(), options);
};
