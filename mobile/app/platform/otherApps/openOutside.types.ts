/**
 * Opens an address in the application that handles it, or in the browser. A browser may ask the user
 * first, who can decline.
 */
export type OpenOutside = (address: string) => Promise<'opened' | 'declined' | 'failed'>;
