/** Loads font files by family name; resolves when texts may be drawn. */
export type LoadFonts = (files: Record<string, number>) => Promise<void>;
