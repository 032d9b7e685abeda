/** Loads font files by family name. Resolves when texts can be rendered. */
export type LoadFonts = (files: Record<string, number>) => Promise<void>;

/** Loads the font of a single screen. Resolves when texts appear in it. */
export type LoadFont = (family: string, file: number) => Promise<void>;

/** Downloads fonts that the next screen uses, so that its texts needn't be laid out twice. */
export type DownloadFonts = (families: readonly string[]) => void;
