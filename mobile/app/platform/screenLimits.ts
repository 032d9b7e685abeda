export const REFERENCE_SCREEN = { width: 375, height: 667 };

/** A wider screen counts as wide. */
export const MAX_MOBILE_WIDTH = 600;
/** A narrower screen uses the short form of headers. */
export const SHORT_HEADER_MAX_WIDTH = 850;
/** A lower window (a phone held sideways) leaves a list no room for what stands still around it. */
export const LOW_WINDOW_HEIGHT = 500;
/** The layout's greatest width in a browser. */
export const MAX_WEB_WIDTH = 900;
