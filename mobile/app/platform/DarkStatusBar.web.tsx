/** A page has no status bar. */
export const DarkStatusBar = () => null;
