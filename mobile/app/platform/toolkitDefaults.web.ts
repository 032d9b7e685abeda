import { enableScreens } from 'react-native-screens';

/**
 * A list whose screen gets covered tells that it scrolled to the top, but not that the browser puts
 * it back later: headers and tab presses would go by the wrong place.
 */
const ignoreHiddenScroll = (event: Event) => {
  if (event.target instanceof Element && event.target.clientHeight === 0) event.stopPropagation();
};

/** The page's text size is the reader's, and there are no boxes of log messages to hide. */
export function setToolkitDefaults() {
  // Takes what lies behind the current tab out of the reach of keyboards and screen readers.
  enableScreens();
  document.addEventListener('scroll', ignoreHiddenScroll, { capture: true });
}
