import { foodIn } from '../foods/whichFood.ts';

/** What stands between two ingredients in one line. An amount follows. */
const BETWEEN =
  /\s*(?:[,;•·]|,? ?\b(?:and|plus)\b)\s+(?=\p{N}|(?:an? )?(?:pinch|handful|dash|knob)\b)/giu;

/** "1 lemon, 2 tsp juice" */
const PART = /^\S+ (?:\w+ )?(?:juice|peel|rind|zest)$/i;

/** Longer texts are no lists, and would take too long. */
const LONGEST_LIST = 500;
const MOST_IN_LINE = 20;

const isOpen = (text: string) => text.lastIndexOf('(') > text.lastIndexOf(')');

/**
 * Returns the ingredients in a line, which mostly contains one: "200 g flour, 2 eggs, 300 ml milk". In
 * "2 tbsp oil, 1 for frying" and "1 chicken, 2 kg", the second amount is about the same food.
 */
export function eachIngredient(line: string) {
  const between = line.length > LONGEST_LIST ? [] : [...line.matchAll(BETWEEN)];
  const places = between.slice(0, MOST_IN_LINE).map(({ 0: sign, index }) => ({
    end: index,
    next: index + sign.length,
  }));
  const ingredients: string[] = [];
  let start = 0;
  for (const [place, { end, next }] of places.entries()) {
    const before = line.slice(start, end);
    const behind = line.slice(next, places[place + 1]?.end);
    const food = foodIn(before);
    const other = foodIn(behind);
    if (isOpen(before) || PART.test(behind) || !food || !other || other === food) continue;
    ingredients.push(before);
    start = next;
  }
  return [...ingredients, line.slice(start)];
}
