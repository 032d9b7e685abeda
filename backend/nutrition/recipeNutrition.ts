import { kitchenUnit } from '../products/kitchenUnits.ts';
import { eatenGrams, type FoodLine } from './eatenGrams.ts';
import { factsOf } from './foods.ts';
import type { Amounts, NutrientName } from './nutrients.ts';

type Nutrition = {
  /** Empty if too little is known about the ingredients. */
  perServing: Amounts;
  gramsPerServing: number | null;
  /** The lines whose unknown nutrients keep the recipe from having any. */
  missing: string[];
};

/** Ingredients below this part of the whole weight can't change the result much. */
const NEGLIGIBLE = 1 / 20;

const sum = <Item>(items: Item[], of: (item: Item) => number) =>
  items.reduce((total, item) => total + of(item), 0);

/**
 * Returns the nutrients in each serving of these ingredients. An unknown amount never counts as
 * zero: if it could matter, the nutrient is left out, or all of them.
 */
export function nutritionOf(lines: FoodLine[], servings: number | null): Nutrition {
  const weightOfAll = sum(lines, line => (line.food === 'water' ? 0 : (line.grams ?? 0)));
  const parts = lines.map(line => {
    const facts = line.food ? factsOf(line.food, line.text) : undefined;
    // A cup of shredded chicken has no bones.
    const hasNoBones = kitchenUnit(line.unit)?.type === 'VOLUME';
    const grams = eatenGrams(line, weightOfAll, hasNoBones ? 1 : facts?.measures.edible);
    return { line, facts, grams };
  });
  const known = parts.filter(({ line, facts }) => facts && line.grams);
  // Water doesn't count, because a pot of it would make all other ingredients look negligible.
  const weight = sum(known, ({ line, grams }) => (line.food === 'water' ? 0 : grams));
  const mayMatter = (unknown: typeof parts) =>
    sum(unknown, ({ grams }) => grams) > weight * NEGLIGIBLE;

  const unknown = parts.filter(part => !known.includes(part));
  // Only what matters by itself is named, so that "2 kg Mehl" doesn't also blame a pinch of sugar.
  const decisive = unknown.filter(part => mayMatter([part]));
  const blamed = decisive.length > 0 ? decisive : unknown.filter(({ grams }) => grams > 0);
  const missing = mayMatter(unknown) ? blamed.map(({ line }) => line.text) : [];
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
