/** Half of a hundredth and a little more, because most fractions aren't stored exactly. */
const ROUNDED_BY = 0.005 + 1e-9;

/**
 * Returns the exact factor by which a recipe is scaled, since screens send a rounded one. For 4
 * people, a recipe for 3 is scaled 1.33 times, which would turn its 3 eggs into 3.99.
 */
export function exactScale(scaleFactor: number, servings?: number | null) {
  if (!servings) return scaleFactor;
  const exact = Math.round(servings * scaleFactor) / servings;
  return Math.abs(exact - scaleFactor) <= ROUNDED_BY ? exact : scaleFactor;
}

/** Returns how many servings a scaled recipe makes. One that doesn't tell its servings makes one. */
export function scaledServings(scaleFactor: number, servings?: number | null) {
  const own = servings || 1;
  return Math.round(own * exactScale(scaleFactor, own) * 100) / 100;
}
