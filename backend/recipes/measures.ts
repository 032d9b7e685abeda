import { factsOf } from '../nutrition/foods.ts';
import { kitchenUnit, type RecipeUnit } from '../products/kitchenUnits.ts';

/** What a milliliter of it weighs; like water unless a spoon or a cup of it is known. */
export function gramsPerMilliliter(food: string, text?: string) {
  for (const [unit, grams] of Object.entries(factsOf(food, text)?.measures ?? {})) {
    const { type, gramsOrMl } = kitchenUnit(unit) ?? {};
    if (type === 'VOLUME' && gramsOrMl) return grams / gramsOrMl;
  }
  return 1;
}

/** "1 head lettuce" and "1 lettuce" are the same. */
const isWhole = (unit: RecipeUnit | null) => !unit || unit === 'head' || unit === 'ear';

/** What one unit of a food weighs, or one piece of it; nothing where that can't be known. */
export function gramsOf(food: string, unit: RecipeUnit | null, text?: string) {
  const known = factsOf(food, text)?.measures[isWhole(unit) ? 'piece' : unit];
  if (known) return known;
  const { type, gramsOrMl } = kitchenUnit(unit) ?? {};
  if (!gramsOrMl) return undefined;
  return type === 'MASS' ? gramsOrMl : gramsOrMl * gramsPerMilliliter(food, text);
}
