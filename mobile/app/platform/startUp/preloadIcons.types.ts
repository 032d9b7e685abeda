/** Loads all icons in advance, so that none is missing when the connection is lost. */
export type PreloadIcons = () => Promise<void>;
