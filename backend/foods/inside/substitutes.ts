import { FOODS, foodWithName, withKinds } from './catalog.ts';
import { allIn } from './contents.ts';
import { linesOf } from './textFiles.ts';

type Substitute = {
  wanted: string;
  atHand: string;
  level: number;
  /** The place among the substitutes of one level: 0 is the closest. */
  place: number;
};

/** A kind of the wanted food is no substitute: spaghetti are pasta. */
export const SAME_KIND = 1;

/** Whoever takes any substitute at all takes these unasked. */
export const HARDLY_NOTICED = 2;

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
    : Math.max(level, HARDLY_NOTICED + 1);
}

function readSubstitutes() {
  let level = 0;
  return linesOf('substitutes.txt').flatMap((line): Substitute[] => {
    const heading = line.match(/^\[(\d)/);
    if (heading) level = Number(heading[1]);
    const [wanted, others = ''] = line.split(': ');
    return heading
      ? []
      : others.split(', ').map((atHand, place) => ({ wanted, atHand, level, place }));
  });
}

/** Which food can replace which, the closest first. */
export const SUBSTITUTES: readonly Substitute[] = [
  ...FOODS.flatMap(food =>
    withKinds(food)
      .slice(1)
      .map(({ name }) => ({ wanted: name, atHand: food.name, level: SAME_KIND, place: 0 })),
  ),
  ...readSubstitutes(),
].map(({ level, ...pair }) => ({ ...pair, level: levelOf(pair.wanted, pair.atHand, level) }));
