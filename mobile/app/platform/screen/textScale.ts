/**
 * How much larger the user wants to read than usual. Phones don't tell: see `toolkitDefaults.ts`.
 */
export const textScale: number = 1;
