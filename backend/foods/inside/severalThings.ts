import { foodWithName } from './catalog.ts';
import { comesInTastes } from './flavors.ts';
import { foodsNamedIn } from './foodAtPhraseEnd.ts';
import { categoryOfNoFood } from './noFood.ts';
import { wordsOf } from './words.ts';

/** "Cat and dog food" */
const IS_ANIMAL = /^(cat|dog)s?$/i;

/** Returns whether a name is that of a thing and names no food, as "pepper shakers" do. */
const isNoFood = (name: string) =>
  categoryOfNoFood(name) !== undefined &&
  foodsNamedIn(wordsOf(name)).length === 0 &&
  !IS_ANIMAL.test(name);

/** "Apple and orange juice", "chocolate and vanilla ice cream" */
function shareTheirEnd(names: readonly string[]) {
  const last = wordsOf(names.at(-1) ?? '');
  const food = foodWithName(last);
  if (!food || last.length === 1) return false;
  const hasSameEnd = (name: string) =>
    last.some((_, place) => place > 0 && foodWithName([...wordsOf(name), ...last.slice(place)]));
  return comesInTastes(food) || names.slice(0, -1).some(hasSameEnd);
}

/** Returns whether names that are joined by "and" are things to buy one by one, like "milk and eggs". */
export const areSeveralThings = (names: readonly string[]) =>
  names.length > 1 &&
  names.every(name => foodWithName(name) || isNoFood(name)) &&
  !shareTheirEnd(names);
