/** The page's text size is the reader's, and there are no boxes of log messages to hide. */
export function setToolkitDefaults() {}
