import { foodWithName } from './catalog.ts';
import { comesInTastes } from './flavors.ts';
import { foodsNamedIn } from './foodAtPhraseEnd.ts';
import { categoryOfNoFood } from './noFood.ts';
import { wordsOf } from './words.ts';

/** Returns whether a name is that of a thing and names no food, as "pepper shakers" do. */
const isNoFood = (name: string) =>
  categoryOfNoFood(name) !== undefined && foodsNamedIn(wordsOf(name)).length === 0;

/** "Apple and orange juice", "chocolate and vanilla ice cream", "cat and dog food" */
function shareTheirEnd(names: readonly string[]) {
  const [last, ...others] = names.map(wordsOf).toReversed();
  if (last.length === 1) return false;
  const food = foodWithName(last);
  if (!food) return others.some(words => words.length === 1 && !foodWithName(words));
  const hasSameEnd = (words: readonly string[]) =>
    last.some((_, place) => place > 0 && foodWithName([...words, ...last.slice(place)]));
  return comesInTastes(food) || others.some(hasSameEnd);
}

/** Returns whether names that are joined by "and" are things to buy one by one, like "milk and eggs". */
export const areSeveralThings = (names: readonly string[]) =>
  names.length > 1 &&
  names.every(name => foodWithName(name) || isNoFood(name)) &&
  !shareTheirEnd(names);
