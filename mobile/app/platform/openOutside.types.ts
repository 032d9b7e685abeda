/**
 * Hands an address to the application that claims it, or to the browser. Resolves to whether one has
 * taken it.
 */
export type OpenOutside = (address: string) => Promise<boolean>;
