import { foodIn } from '../foods/whichFood.ts';
import { unitNamed } from '../products/kitchenUnits.ts';

const LONGEST_AMOUNT = 30;
const ONLY_AMOUNT = /^(?:\p{N}[\p{N} ./–-]*)(\p{L}+\.?)?$/u;

/** Returns whether the food must stand in the next line or column: "2 cups", but not "3 cloves". */
export function isOnlyAmount(text: string) {
  if (text.length > LONGEST_AMOUNT) return false;
  const [found, unit] = text.match(ONLY_AMOUNT) ?? [];
  return found !== undefined && (!unit || (unitNamed(unit) !== undefined && !foodIn(unit)));
}
