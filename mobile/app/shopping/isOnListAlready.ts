// The answer for one product, and for several.
const ALREADY_ON_LIST = /^The products? (is|are) already in your shopping list$/;

/** Tells from the back end's message that nothing was added because nothing was missing. */
export const isOnListAlready = (message?: string | null): message is string =>
  ALREADY_ON_LIST.test(message ?? '');
