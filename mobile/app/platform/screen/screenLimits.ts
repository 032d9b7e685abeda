export const REFERENCE_SCREEN = { width: 375, height: 667 };

/** Windows that are wider than this get the wide layout. */
export const MAX_MOBILE_WIDTH = 600;
/**
 * In a lower window, such as a phone held sideways, the fixed parts around a list would leave it no
 * room.
 */
export const LOW_WINDOW_HEIGHT = 500;
/** The maximum width of the layout in a browser. */
export const MAX_WEB_WIDTH = 900;
