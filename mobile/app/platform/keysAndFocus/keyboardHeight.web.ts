/** In pixels. Smaller differences come from the browser's own bars. */
const LOWEST_KEYBOARD = 120;

const visiblePart = visualViewport as VisualViewport;

/** The greatest height of the page at each of its widths, because a phone can be turned. */
const fullHeights = new Map<number, number>();

const hasTouchKeyboard = matchMedia('(pointer: coarse)');

/** The focused field can also be inside a frame, on a retailer's page. */
const FIELDS = 'input:not([type=checkbox], [type=range]), textarea, [contenteditable], iframe';

export const isTyping = () => document.activeElement?.matches(FIELDS) ?? false;

/** Returns a size as if nobody had zoomed in. */
const unzoomed = (size: number) => Math.round(size * visiblePart.scale);

const visibleHeight = () => unzoomed(visiblePart.height);

function fullHeight() {
  const width = unzoomed(visiblePart.width);
  const height = Math.max(fullHeights.get(width) ?? 0, visibleHeight());
  fullHeights.set(width, height);
  return height;
}

/**
 * Returns the height that the keyboard takes from the page, which is 0 while it is hidden. Browsers
 * only tell how much of the page can be seen.
 */
export function keyboardHeight() {
  const hidden = fullHeight() - visibleHeight();
  return hidden >= LOWEST_KEYBOARD && hasTouchKeyboard.matches && isTyping() ? hidden : 0;
}

export const heightWithoutKeyboard = () => visibleHeight() + keyboardHeight();

/**
 * Safari's keyboard covers the lower part of the page, and the browser moves the page up to show
 * the field. Other browsers make the page smaller, so this does the same.
 */
function keepPageAboveKeyboard() {
  const { documentElement: page, body } = document;
  const isCovered = keyboardHeight() > 0 && page.clientHeight - visibleHeight() >= LOWEST_KEYBOARD;
  page.style.height = isCovered ? `${visibleHeight()}px` : '';
  body.style.position = isCovered ? 'relative' : '';
  body.style.top = isCovered ? `${visiblePart.offsetTop}px` : '';
}

/** Calls the listener when the keyboard may have opened or closed. */
export function onKeyboardChange(listener: () => void) {
  visiblePart.addEventListener('resize', listener);
  return () => visiblePart.removeEventListener('resize', listener);
}

fullHeight();
onKeyboardChange(keepPageAboveKeyboard);
visiblePart.addEventListener('scroll', keepPageAboveKeyboard);
