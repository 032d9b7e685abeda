import type { Maybe } from '../core/utils/maybe';
import { roundToHundredths } from '../core/utils/units';

// The application and the back end must scale in the same way, so that the shopping list contains
// the amounts that the screen has shown.
export { exactScale, scaledServings } from '../../../backend/recipes/scale';

/** Returns the factor that makes so many servings of a recipe, which has its own number of them. */
export const scaleFor = (wanted: number, servings?: Maybe<number>) =>
  roundToHundredths(wanted / (servings || 1));
