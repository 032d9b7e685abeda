import { kitchenUnit } from '../products/kitchenUnits.ts';
import { factsOf } from './foods.ts';
import type { Amounts, NutrientName } from './nutrients.ts';

export type FoodLine = {
  /** The catalog's name for its food, or null where nobody recognised it. */
  food: string | null;
  /** As it is written: "2 cups cooked rice". */
  text: string;
  quantity: number | null;
  unit: string | null;
  grams: number | null;
};

type Nutrition = {
  /** Empty when too little is known. */
  perServing: Amounts;
  gramsPerServing: number | null;
  /** The lines without which nothing can be said. */
  missing: string[];
};

/** What weighs less than this part of the whole can't change its figures much. */
const NEGLIGIBLE = 1 / 20;

const SMALL_UNITS = ['pinch', 'dash', 'sprig'];
const GRAMS_OF_A_LITTLE = 2;

/** What an ingredient may weigh that nobody knows: a spoonful can be told, "1 package" can't. */
function greatestWeight({ quantity, unit, grams }: FoodLine) {
  // "Parsley, to serve"
  if (!quantity) return 0;
  if (grams) return grams;
  if (unit && SMALL_UNITS.includes(unit)) return quantity * GRAMS_OF_A_LITTLE;
  return quantity * (kitchenUnit(unit)?.gramsOrMl ?? Number.POSITIVE_INFINITY);
}

const sum = <Item>(items: Item[], of: (item: Item) => number) =>
  items.reduce((total, item) => total + of(item), 0);

/**
 * What each of so many servings of these ingredients gives. What isn't known is never counted as nothing:
 * a nutrient is left out, or all of them, when the unknown part could matter.
 */
export function nutritionOf(lines: FoodLine[], servings: number | null): Nutrition {
  const parts = lines.map(line => {
    const facts = line.food ? factsOf(line.food, line.text) : undefined;
    return { line, facts, grams: greatestWeight(line) };
  });
  const known = parts.filter(({ line, facts }) => facts && line.grams);
  // A potful of water would make everything else look light.
  const weight = sum(known, ({ line, grams }) => (line.food === 'water' ? 0 : grams));
  const mayMatter = (unknown: typeof parts) =>
    sum(unknown, ({ grams }) => grams) > weight * NEGLIGIBLE;

  const unknown = parts.filter(part => !known.includes(part));
  const missing = mayMatter(unknown)
    ? unknown.filter(({ grams }) => grams > 0).map(({ line }) => line.text)
    : [];
  if (!servings || known.length === 0 || missing.length > 0) {
    return { perServing: {}, gramsPerServing: null, missing };
  }

  const names = new Set(known.flatMap(({ facts }) => Object.keys(facts?.in100Grams ?? {})));
  const told = ([...names] as NutrientName[]).filter(
    name => !mayMatter(known.filter(({ facts }) => facts?.in100Grams[name] === undefined)),
  );
  const perServing = told.map(name => {
    const total = sum(known, ({ facts, grams }) => (grams * (facts?.in100Grams[name] ?? 0)) / 100);
    return [name, total / servings];
  });
  return {
    perServing: Object.fromEntries(perServing),
    gramsPerServing: sum(known, ({ grams }) => grams) / servings,
    missing,
  };
}
