/** Loads every icon, so that none is missing when the connection is lost. */
export type PreloadIcons = () => Promise<void>;
