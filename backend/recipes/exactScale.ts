/** Half a hundredth, and a little more: most fractions can't be stored exactly. */
const ROUNDED_BY = 0.005 + 1e-9;

/**
 * Screens round the factor by which a recipe is scaled: for 4 people a recipe for 3 is scaled 1.33 times, which
 * would make 3.99 of its 3 eggs. Returns the factor that they meant.
 */
export function exactScale(scaleFactor: number, servings?: number | null) {
  if (!servings) return scaleFactor;
  const exact = Math.round(servings * scaleFactor) / servings;
  return Math.abs(exact - scaleFactor) <= ROUNDED_BY ? exact : scaleFactor;
}
