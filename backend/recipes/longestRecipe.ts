/** The longest time that a recipe may take. Vanilla extract needs half a year. */
export const MOST_SECONDS = 183 * 86_400;
