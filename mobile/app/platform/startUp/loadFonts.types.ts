/** Loads font files by family name. Resolves when texts can be rendered. */
export type LoadFonts = (files: Record<string, number>) => Promise<void>;
