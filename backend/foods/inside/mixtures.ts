import { type Food, foodWithName, withBroader } from './catalog.ts';
import { isSavoryTaste } from './flavors.ts';
import { linesOf, listOf } from './textFiles.ts';

/** The lines of `mixtures.txt`, whose beginning explains them. */
const MIXTURES = linesOf('mixtures.txt').map(line => {
  const [product, parts] = line.split(': ');
  return { product: foodWithName(product), parts: parts.split(' + ').map(listOf) };
});

function isOneOf(names: readonly string[], food: Food) {
  const shelves = Object.values(food.section).map(shelf => `/${shelf}`);
  return (
    names.includes(food.name) ||
    (!isSavoryTaste(food) && shelves.some(shelf => names.includes(shelf)))
  );
}

/** Returns whether the foods contain one of each list, in this order. */
function areNamed([first, ...others]: readonly string[][], foods: readonly Food[]): boolean {
  if (!first) return true;
  const place = foods.findIndex(food => isOneOf(first, food));
  return place >= 0 && areNamed(others, foods.slice(place + 1));
}

/**
 * Returns what the foods in a title are together, or undefined if they are no known mixture. The
 * product that the title seems to be about must belong to it: a cake with chocolate and cherries
 * isn't candy.
 */
export function mixtureOf(named: readonly Food[], product?: Food) {
  const foods = [...new Set(named)];
  // "Mozzarella Cheese" is one food.
  const different = foods.filter(
    food => !foods.some(other => other !== food && withBroader(other).includes(food)),
  );
  return MIXTURES.find(
    ({ parts }) =>
      areNamed(parts, different) && (!product || parts.some(names => isOneOf(names, product))),
  );
}
