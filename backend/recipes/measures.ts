import { wordsOf } from '../foods/words.ts';
import { factsOf } from '../nutrition/foods.ts';
import { kitchenUnit, type RecipeUnit } from '../products/kitchenUnits.ts';

/**
 * Returns the weight of a millilitre. Without a known weight of a spoon or a cup, it is that of
 * water.
 */
export function gramsPerMilliliter(food: string, text?: string) {
  for (const [unit, grams] of Object.entries(factsOf(food, text)?.measures ?? {})) {
    const { type, gramsOrMl } = kitchenUnit(unit) ?? {};
    if (type === 'VOLUME' && gramsOrMl && grams) return grams / gramsOrMl;
  }
  return 1;
}

/** "1 head lettuce" means the same as "1 lettuce". */
const isWhole = (unit: RecipeUnit | null) => !unit || unit === 'head' || unit === 'ear';

type Measures = NonNullable<ReturnType<typeof factsOf>>['measures'];

/** The weight in grams of small units that is about the same for every food. */
const SMALL_PIECES: Measures = { drop: 0.05, leaf: 0.5 };

/**
 * Returns the weight of a counted piece that the line names, such as a sheet of seaweed or a cube
 * of bouillon.
 */
function countedPiece(measures: Measures, text: string) {
  const words = wordsOf(text);
  const countedIn = (known: Measures) =>
    Object.entries(known).find(([name]) => !kitchenUnit(name) && words.includes(name))?.[1];
  return countedIn(measures) ?? measures.piece ?? measures.slice ?? countedIn(SMALL_PIECES);
}

const GRAMS_IN_A_HANDFUL = 30;

/** Returns the weight of one unit or piece of a food, or nothing if it can't be known. */
export function gramsOf(food: string, unit: RecipeUnit | null, text = '') {
  const measures = factsOf(food, text)?.measures ?? {};
  const known = isWhole(unit) ? countedPiece(measures, text) : measures[unit];
  if (known) return known;
  if (unit === 'handful') return measures.cup ? measures.cup / 2 : GRAMS_IN_A_HANDFUL;
  const { type, gramsOrMl } = kitchenUnit(unit) ?? {};
  if (!gramsOrMl) return undefined;
  return type === 'MASS' ? gramsOrMl : gramsOrMl * gramsPerMilliliter(food, text);
}

/** Returns the weight of a can's contents without their liquid, from the weight on the label. */
export const gramsInCan = (food: string, gramsOnLabel: number) =>
  gramsOnLabel * (factsOf(food)?.measures.drained ?? 1);
