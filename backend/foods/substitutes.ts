import { FOODS, type Food, foodWithName, linesOf } from './catalog.ts';

export type Substitute = { wanted: string; atHand: string; level: number };

/** What counts as the wanted food is closest to it. */
const SAME_KIND = 2;

/** "Burrata < mozzarella < cheese": all that a food counts as. */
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

/** Which food does in the place of which, the closest first. */
export const SUBSTITUTES: readonly Substitute[] = [
  ...FOODS.flatMap(food =>
    kindsOf(food).map(wanted => ({ wanted, atHand: food.name, level: SAME_KIND })),
  ),
  ...readSubstitutes(),
];
