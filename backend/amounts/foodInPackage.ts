import { foodWithName } from '../foods/whichFood.ts';
import { CONTAINERS } from '../products/kitchenUnits.ts';

/**
 * Returns the food that shops sell in a package if it is another one: canned tomatoes for "3 cans
 * tomatoes", which nobody calls so.
 */
export function foodInPackage(name: string, unit: string | null) {
  const packed = CONTAINERS.has(unit) ? foodWithName(`${unit} ${name}`) : undefined;
  return packed === foodWithName(name) ? undefined : packed;
}
