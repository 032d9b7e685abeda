import { foodWithName } from '../foods/whichFood.ts';
import { kitchenUnit } from '../products/kitchenUnits.ts';
import { factsOf } from './foods.ts';

// How much of a line's food is eaten. Some lines have no amount, and what is needed for frying or
// marinating mostly stays in the kitchen.

export type FoodLine = {
  /** The food's name in the catalog, or null if it wasn't recognised. */
  food: string | null;
  /** The line's text, such as "2 cups cooked rice". */
  text: string;
  /** The heading above the line, such as "To serve". */
  section?: string | null;
  quantity: number | null;
  unit: string | null;
  grams: number | null;
};

const SMALL_UNITS = ['pinch', 'dash', 'sprig', 'clove'];
const GRAMS_OF_A_LITTLE = 2;

/** "Parsley, to serve", "butter for the pan", "a touch of cream", "hot cooked rice" */
const ADDED_AS_NEEDED =
  /^hot cooked |\S (for|to) |\b(as (needed|desired|required)|if (needed|desired)|optional|garnish(es)?|extra|more|wash|a (little|knob|touch|bit) of)\b/i;
/** Headings above what isn't part of the dish itself: "For serving". */
const SERVED_WITH_IT = /\b(serve|serving|garnish|toppings?)\b/i;
const SEASONINGS = new Set(['Spices', 'Fresh Herbs', 'Oils & Vinegars', 'Condiments']);
/** In 100 g. Lettuce and tomatoes change a meal little, however many there are. */
const FEW_CALORIES = 50;

/** In 100 g. Butter without an amount is for the pan. */
const PURE_FAT = 75;

const hasFewCalories = ({ food, text }: FoodLine) =>
  food !== null &&
  (factsOf(food, text)?.in100Grams.Calories ?? Number.POSITIVE_INFINITY) <= FEW_CALORIES;

/**
 * Returns whether a line without an amount names something that a dish is made of, such as rice.
 */
function mayBeMuch(line: FoodLine) {
  const { food, text, section } = line;
  const shelf = food && foodWithName(food)?.section.subcategory;
  const isFat = (factsOf(food ?? '', text)?.in100Grams.Fat ?? 0) > PURE_FAT;
  if (!shelf || isFat || SEASONINGS.has(shelf) || hasFewCalories(line)) return false;
  return !ADDED_AS_NEEDED.test(text) && !SERVED_WITH_IT.test(section ?? '');
}

/**
 * Returns the greatest weight that an unknown ingredient may have. It is known for a spoonful, but
 * not for "1 package".
 */
function greatestWeight(line: FoodLine) {
  const { food, quantity, unit, grams, text } = line;
  if (grams) return grams;
  if (!quantity) return mayBeMuch(line) ? Number.POSITIVE_INFINITY : 0;
  if (/\d drops?\b/i.test(text)) return 0;
  // "4 peppercorns"
  const isSpice = foodWithName(food ?? '')?.section.subcategory === 'Spices';
  if (unit ? SMALL_UNITS.includes(unit) : isSpice) return quantity * GRAMS_OF_A_LITTLE;
  if (hasFewCalories(line)) return 0;
  return quantity * (kitchenUnit(unit)?.gramsOrMl ?? Number.POSITIVE_INFINITY);
}

/** What is left behind in the kitchen: the part that is eaten, and a few grams that always are. */
type Rest = { part: number; least: number };

const OIL_FOR_FRYING: Rest = { part: 0.1, least: 30 };
const LEFT_BEHIND: [written: RegExp, Rest][] = [
  [/\b(for|to) ((deep|shallow)[- ]?)?fry(ing)?\b/i, OIL_FOR_FRYING],
  [/\b(for|to) (the )?(brin(e|ing)|soak(ing)?)\b/i, { part: 0.1, least: 0 }],
  [
    /\b(for|to) (the )?(marinad(e|ing)|marinat(e|ing)|dredg(e|ing)|dust(ing)?|roll(ing)?)\b/i,
    { part: 0.5, least: 0 },
  ],
];

/**
 * In grams, about two cups. A dish with more oil is fried in it, whether the recipe says so or not.
 */
const MOST_OIL_IN_A_DISH = 400;
/** The greatest part of a recipe's weight that frying oil has. In mayonnaise it is more. */
const MOST_OIL_FOR_FRYING = 3 / 4;

const isForFrying = ({ food }: FoodLine, grams: number, weightOfAll: number) =>
  grams > MOST_OIL_IN_A_DISH &&
  grams < weightOfAll * MOST_OIL_FOR_FRYING &&
  foodWithName(food ?? '')?.section.subcategory === 'Oils & Vinegars';

/** Returns how much of an ingredient is eaten: no bones, and little of a pot of frying oil. */
export function eatenGrams(line: FoodLine, weightOfAll: number, edible = 1) {
  const grams = greatestWeight(line);
  // "300 g flour, plus extra for dusting", "1 cup sugar + 1/4 cup for rolling"
  const own = line.text.replace(/( \+ |\b(plus|(extra|more) (for|to))\b).*/i, '');
  const [, rest] = LEFT_BEHIND.find(([written]) => written.test(own)) ?? [];
  const { part, least } =
    rest ?? (isForFrying(line, grams, weightOfAll) ? OIL_FOR_FRYING : { part: 1, least: 0 });
  return Math.min(least + grams * part, grams * edible);
}
