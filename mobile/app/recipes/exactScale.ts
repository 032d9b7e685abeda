import type { Maybe } from '../core/utils/maybe';
import { roundToHundredths } from '../core/utils/units';

/** For 4 people a recipe for 3 is scaled 1.33 times, which would make 3.99 of its 3 eggs. */
export function exactScale(scaleFactor: number, servings: Maybe<number>) {
  if (!servings) return scaleFactor;
  const exact = Math.round(servings * scaleFactor) / servings;
  return roundToHundredths(exact) === scaleFactor ? exact : scaleFactor;
}
