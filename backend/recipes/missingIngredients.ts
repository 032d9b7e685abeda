import {
  type Food,
  foodIn,
  foodsNamedIn,
  nameEndingAt,
  phrasesOf,
  withBroader,
  wordsOf,
} from '../foods/whichFood.ts';

// Some pages tell search engines only a part of their ingredients. The steps give that away.

/** Steps call what they make by the names of these foods, and serve other dishes beside it. */
const MADE_OR_SERVED = new Set(['Bakery', 'Meal', 'Snacks', 'Beverages', 'Adult Beverage']);
const NOT_LISTED = new Set([
  // Many cooks don't list them.
  ...['water', 'salt', 'black pepper', 'vegetable oil', 'cooking spray'],
  // "Sprinkle", "mash the potatoes", "cream the butter", "add the vegetables", "shape into
  // meatballs"
  ...['sprinkles', 'mashed potatoes', 'cream', 'mixed vegetables', 'mixed fruit', 'mixed herbs'],
  ...['meatballs', 'salad dressing', 'frosting', 'custard', 'dip', 'rice'],
]);

/** "Mix 2 cups flour with 1 tsp salt, and bake for 20 minutes." */
const BETWEEN_INGREDIENTS = /[,.;:()]+(?: |$)| (?:and|with|in|into|to|over|until|for) /;

/** Returns the ingredients whose amounts only the steps of a recipe tell. */
export const ingredientsInSteps = (steps: string) =>
  steps
    .split('\n')
    .flatMap(step => step.split(BETWEEN_INGREDIENTS))
    .flatMap(part => part.match(/(?<![\p{L}\p{N}])\p{N}.*$/u) ?? [])
    .filter(part => foodIn(part) !== undefined);

const foodsIn = (text: string) => phrasesOf(text).flatMap(({ words }) => foodsNamedIn(words));

const isListed = ({ name, section }: Food) =>
  !MADE_OR_SERVED.has(section.category) &&
  section.subcategory !== 'Pasta Sauces' &&
  !NOT_LISTED.has(name);

/** The juice of a listed lemon is there, and so are the yolks of the eggs. */
export const COME_IN_PARTS = new Set(['Fruits', 'Eggs & Butter']);

/** Returns the foods that a text names, each with its words there. */
function namedIn(text: string) {
  const named: { food: Food; words: string[] }[] = [];
  for (const { words } of phrasesOf(text)) {
    let end = words.length;
    while (end > 0) {
      const found = nameEndingAt(words, end);
      if (found) named.push({ food: found.food, words: words.slice(found.start, end) });
      end = found?.start ?? end - 1;
    }
  }
  return named;
}

/** Returns the foods that the steps of a recipe use, but its list of ingredients lacks. */
export function foodsMissingIn(ingredients: string, steps: string) {
  const listedWords = new Set(wordsOf(ingredients));
  const listed = new Set(ingredients.split('\n').flatMap(foodsIn).flatMap(withBroader));
  const isThere = (food: Food) =>
    listed.has(food) ||
    (COME_IN_PARTS.has(food.section.subcategory) &&
      withBroader(food).some(whole => listed.has(whole)));
  const missing = steps
    .split('\n')
    .flatMap(namedIn)
    .filter(
      ({ food, words }) =>
        isListed(food) && !isThere(food) && !words.every(word => listedWords.has(word)),
    );
  return [...new Set(missing.map(({ food }) => food.name))];
}
