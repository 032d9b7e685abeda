import { foodWithName } from '../foods/catalog.ts';
import { kitchenUnit } from '../products/kitchenUnits.ts';
import { factsOf } from './foods.ts';
import type { Amounts, NutrientName } from './nutrients.ts';

export type FoodLine = {
  /** The food's name in the catalog, or null if it wasn't recognised. */
  food: string | null;
  /** The line's text, such as "2 cups cooked rice". */
  text: string;
  quantity: number | null;
  unit: string | null;
  grams: number | null;
};

type Nutrition = {
  /** Empty if too little is known about the ingredients. */
  perServing: Amounts;
  gramsPerServing: number | null;
  /** The lines whose unknown nutrients keep the recipe from having any. */
  missing: string[];
};

/** Ingredients below this part of the whole weight can't change the result much. */
const NEGLIGIBLE = 1 / 20;

const SMALL_UNITS = ['pinch', 'dash', 'sprig'];
const GRAMS_OF_A_LITTLE = 2;

/** "Parsley, to serve", "butter for the pan", "a splash of milk" */
const ADDED_AS_NEEDED =
  /\S (for|to) |\b(as (needed|desired|required)|if (needed|desired)|optional|garnish|extra|more|wash|a (little|splash|drizzle|dollop|knob|touch|bit) of)\b/i;
const SEASONINGS = new Set(['Spices', 'Fresh Herbs', 'Oils & Vinegars', 'Condiments']);
/** In 100 g. Lettuce and tomatoes change a meal little, however many there are. */
const FEW_CALORIES = 50;

/** Returns whether a line without an amount names something that a dish is made of, such as rice. */
function mayBeMuch({ food, text }: FoodLine) {
  const shelf = food && foodWithName(food)?.section.subcategory;
  if (!food || !shelf || SEASONINGS.has(shelf) || ADDED_AS_NEEDED.test(text)) return false;
  return (factsOf(food, text)?.in100Grams.Calories ?? 0) > FEW_CALORIES;
}

/**
 * Returns the greatest weight that an unknown ingredient may have. It is known for a spoonful, but
 * not for "1 package".
 */
function greatestWeight(line: FoodLine) {
  const { quantity, unit, grams } = line;
  if (!quantity) return mayBeMuch(line) ? Number.POSITIVE_INFINITY : 0;
  if (grams) return grams;
  if (unit && SMALL_UNITS.includes(unit)) return quantity * GRAMS_OF_A_LITTLE;
  return quantity * (kitchenUnit(unit)?.gramsOrMl ?? Number.POSITIVE_INFINITY);
}

/** What stays behind in the kitchen, with the part that is eaten, and a few grams that always are. */
const LEFT_BEHIND: [written: RegExp, part: number, least: number][] = [
  [/\b(for|to) ((deep|shallow)[- ]?)?fry(ing)?\b/i, 0.1, 30],
  [/\b(for|to) (the )?(brin(e|ing)|soak(ing)?)\b/i, 0.1, 0],
  [
    /\b(for|to) (the )?(marinad(e|ing)|marinat(e|ing)|dredg(e|ing)|dust(ing)?|roll(ing)?)\b/i,
    0.5,
    0,
  ],
];

/** Returns how much of an ingredient is eaten: no bones, and little of a pot of frying oil. */
function eatenGrams({ text }: FoodLine, grams: number, edible = 1) {
  const [, part, least] = LEFT_BEHIND.find(([written]) => written.test(text)) ?? [text, 1, 0];
  return Math.min(least + grams * part, grams * edible);
}

const sum = <Item>(items: Item[], of: (item: Item) => number) =>
  items.reduce((total, item) => total + of(item), 0);

/**
 * Returns the nutrients in each serving of these ingredients. An unknown amount never counts as
 * zero: if it could matter, the nutrient is left out, or all of them.
 */
export function nutritionOf(lines: FoodLine[], servings: number | null): Nutrition {
  const parts = lines.map(line => {
    const facts = line.food ? factsOf(line.food, line.text) : undefined;
    const grams = eatenGrams(line, greatestWeight(line), facts?.measures.edible);
    return { line, facts, grams };
  });
  const known = parts.filter(({ line, facts }) => facts && line.grams);
  // Water doesn't count, because a pot of it would make all other ingredients look negligible.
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
