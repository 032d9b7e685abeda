import { wordsOf } from '../foods/words.ts';
import { factsOf } from '../nutrition/foods.ts';
import { kitchenUnit, type RecipeUnit } from '../products/kitchenUnits.ts';

/** What a milliliter of it weighs; like water unless a spoon or a cup of it is known. */
export function gramsPerMilliliter(food: string, text?: string) {
  for (const [unit, grams] of Object.entries(factsOf(food, text)?.measures ?? {})) {
    const { type, gramsOrMl } = kitchenUnit(unit) ?? {};
    if (type === 'VOLUME' && gramsOrMl && grams) return grams / gramsOrMl;
  }
  return 1;
}

/** "1 head lettuce" and "1 lettuce" are the same. */
const isWhole = (unit: RecipeUnit | null) => !unit || unit === 'head' || unit === 'ear';

type Measures = NonNullable<ReturnType<typeof factsOf>>['measures'];

/** These weigh about the same of every food. */
const SMALL_PIECES: Measures = { drop: 0.05, leaf: 0.5 };

/** One sheet of seaweed, one cube of bouillon: what is counted stands in the line. */
function countedPiece(measures: Measures, text: string) {
  const words = wordsOf(text);
  const countedIn = (known: Measures) =>
    Object.entries(known).find(([name]) => !kitchenUnit(name) && words.includes(name))?.[1];
  return countedIn(measures) ?? measures.piece ?? measures.slice ?? countedIn(SMALL_PIECES);
}

const GRAMS_IN_A_HANDFUL = 30;

/** What one unit of a food weighs, or one piece of it; nothing where that can't be known. */
export function gramsOf(food: string, unit: RecipeUnit | null, text = '') {
  const measures = factsOf(food, text)?.measures ?? {};
  const known = isWhole(unit) ? countedPiece(measures, text) : measures[unit];
  if (known) return known;
  if (unit === 'handful') return measures.cup ? measures.cup / 2 : GRAMS_IN_A_HANDFUL;
  const { type, gramsOrMl } = kitchenUnit(unit) ?? {};
  if (!gramsOrMl) return undefined;
  return type === 'MASS' ? gramsOrMl : gramsOrMl * gramsPerMilliliter(food, text);
}

/** What is eaten of a can by the weight that stands on it: beans lie in water. */
export const gramsInCan = (food: string, gramsOnLabel: number) =>
  gramsOnLabel * (factsOf(food)?.measures.drained ?? 1);
