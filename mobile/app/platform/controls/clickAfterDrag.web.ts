const stop = (event: Event) => event.stopPropagation();

/** After a touch, the click is a task of its own, which others can delay. */
const CLICK_FOLLOWS_WITHIN_MS = 300;

/** Calls `act` at the next event of this type, unless the user presses something new before. */
function beforeNextPress(type: 'pointerup' | 'click', act: (event: Event) => void) {
  const untilThen = new AbortController();
  const end = () => untilThen.abort();
  const options = { capture: true, signal: untilThen.signal };
  const listen = (event: Event) => {
    end();
    act(event);
  };
  window.addEventListener(type, listen, options);
  window.addEventListener('pointerdown', ({ isPrimary }) => isPrimary && end(), options);
  window.addEventListener('pointercancel', end, options);
  return end;
}

/**
 * A browser sends a click to the element on which a drag ends. Call this during a drag to ignore
 * that click. If a key or a timer moves something, none follows.
 */
export const ignoreClickAfterDrag = () => {
  beforeNextPress('pointerup', () => {
    setTimeout(beforeNextPress('click', stop), CLICK_FOLLOWS_WITHIN_MS);
  });
};
