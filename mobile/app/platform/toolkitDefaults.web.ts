import { enableScreens } from 'react-native-screens';

/** The page's text size is the reader's, and there are no boxes of log messages to hide. */
export function setToolkitDefaults() {
  // Takes what lies behind the current tab out of the reach of keyboards and screen readers.
  enableScreens();
}
