/**
 * Opens an address in the application that handles it, or in the browser. Resolves to whether that
 * worked.
 */
export type OpenOutside = (address: string) => Promise<boolean>;
