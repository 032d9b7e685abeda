import { FOODS, type Food, foodWithName } from './catalog.ts';
import { allIn } from './contents.ts';
import { linesOf } from './textFiles.ts';

export type Substitute = { wanted: string; atHand: string; level: number };

/** The substitution level of a food that is a kind of the wanted one. Carts take it unasked. */
const SAME_KIND = 2;

/**
 * Returns the level of a substitute. One that may contain something that never is in the wanted
 * food isn't taken unasked: whoever wants almond butter may be allergic to peanuts.
 */
function levelOf(wanted: string, atHand: string, level: number) {
  const [expected, brought] = [wanted, atHand].map(name => {
    const food = foodWithName(name);
    return food ? allIn(food) : [];
  });
  return brought.every(content => expected.includes(content))
    ? level
    : Math.max(level, SAME_KIND + 1);
}

/**
 * Returns all foods that this one is a kind of: burrata is mozzarella, and mozzarella is cheese.
 */
function kindsOf({ countsAs }: Food): string[] {
  return countsAs.flatMap(name => {
    const kind = foodWithName(name);
    return kind ? [name, ...kindsOf(kind)] : [name];
  });
}

function readSubstitutes() {
  let level = 0;
  return linesOf('substitutes.txt').flatMap((line): Substitute[] => {
    const heading = line.match(/^\[(\d)/);
    if (heading) level = Number(heading[1]);
    const [wanted, others = ''] = line.split(': ');
    return heading ? [] : others.split(', ').map(atHand => ({ wanted, atHand, level }));
  });
}

/** Which food can replace which, the closest first. */
export const SUBSTITUTES: readonly Substitute[] = [
  ...FOODS.flatMap(food =>
    kindsOf(food).map(wanted => ({ wanted, atHand: food.name, level: SAME_KIND })),
  ),
  ...readSubstitutes(),
].map(({ wanted, atHand, level }) => ({ wanted, atHand, level: levelOf(wanted, atHand, level) }));
